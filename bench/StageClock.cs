using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>How much all cores work for each step of a frame. While it runs, every step waits until it is drawn.</summary>
internal sealed class StageClock
{
    private readonly Dictionary<string, TimeSpan> _stages = new();
    private IWindow? _window;
    private TimeSpan _last;
    private bool _isRunning;

    /// <summary>Puts its marks between the steps of drawing.</summary>
    public void Watch(IWindow window, World world, Camera camera)
    {
        _window = window;
        world.GetSystem<BeforeDrawing>().Clock = this;
        camera.BeforeDrawing.Add(() => Note("shadows"));
        Drawing drawing = world.GetSystem<Drawing>();
        drawing.AddPass(new Mark(this, "meshes", DrawPass.Meshes + 50));
        drawing.AddPass(new Mark(this, "grass", DrawPass.Grass + 50));
        drawing.AddPass(new Mark(this, "ground", DrawPass.Ground + 50));
        drawing.AddPass(new Mark(this, "far plants", DrawPass.FlatPlants + 50));
        drawing.AddPass(new Mark(this, "sky", DrawPass.Sky + 50));
        drawing.AddPass(new Mark(this, "effects", DrawPass.Interface + 50));
    }

    public void Begin()
    {
        _stages.Clear();
        _isRunning = true;
    }

    public void BeginFrame() => _last = _isRunning ? Environment.CpuUsage.TotalTime : default;

    /// <summary>All since the last mark belongs to this step.</summary>
    public void Note(string stage)
    {
        if (_isRunning)
        {
            _window!.Gl!.Finish();
            TimeSpan now = Environment.CpuUsage.TotalTime;
            _stages[stage] = _stages.GetValueOrDefault(stage) + now - _last;
            _last = now;
        }
    }

    public string End(int frames)
    {
        _isRunning = false;
        return string.Join(", ", _stages.Select(stage => $"{stage.Key} {stage.Value.TotalMilliseconds / frames:0.0}"));
    }

    private sealed class Mark(StageClock clock, string stage, int order) : DrawPass
    {
        public override int Order => order;

        public override void Draw(DrawContext context) => clock.Note(stage);
    }

    private sealed class BeforeDrawing : WorldSystem
    {
        public StageClock? Clock { get; set; }

        protected internal override int Order => 99;

        protected internal override void OnDraw() => Clock?.Note("world");
    }
}
