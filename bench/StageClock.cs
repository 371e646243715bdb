using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>
/// How much all cores work for each step of a frame, and after the stroke the main thread alone, which nobody can help. While it
/// runs, every step waits until it is drawn.
/// </summary>
internal sealed class StageClock
{
    private readonly Dictionary<string, (TimeSpan All, TimeSpan Main)> _stages = new();
    private IWindow? _window;
    private (TimeSpan All, TimeSpan Main) _last;
    private bool _isRunning;

    private static (TimeSpan All, TimeSpan Main) Now => (Environment.CpuUsage.TotalTime, ThreadClock.Now);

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

    public void BeginFrame() => _last = _isRunning ? Now : default;

    /// <summary>All since the last mark belongs to this step.</summary>
    public void Note(string stage)
    {
        if (_isRunning)
        {
            _window!.Gl!.Finish();
            (TimeSpan All, TimeSpan Main) now = Now;
            (TimeSpan All, TimeSpan Main) sum = _stages.GetValueOrDefault(stage);
            _stages[stage] = (sum.All + now.All - _last.All, sum.Main + now.Main - _last.Main);
            _last = now;
        }
    }

    public string End(int frames)
    {
        _isRunning = false;
        return string.Join(
            ", ",
            _stages.Select(stage =>
                $"{stage.Key} {stage.Value.All.TotalMilliseconds / frames:0.0}/{stage.Value.Main.TotalMilliseconds / frames:0.0}"));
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
