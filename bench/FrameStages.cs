/*
 * Splits the main thread's work in a frame into named stages by reading the thread's clock at
 * fixed points. Two world systems, ordered before and after the others, and marks between the
 * drawing passes call Note, which charges the time since the previous call to the stage that has
 * just ended. Begin has to come before a frame and End after it, on the same thread, as the clock
 * counts that thread's work. End keeps the stages of the longest frames for Print.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>How long the main thread works for each step of a frame, waits left out. It keeps what the longest frames did.</summary>
internal sealed class FrameStages
{
    private const int Kept = 5;

    /// <summary>
    /// Sorted from longest to shortest and cut to Kept entries, so the last one is the bar a new
    /// frame has to pass.
    /// </summary>
    private readonly List<(TimeSpan Work, string Stages)> _longest = new();
    private readonly Dictionary<string, TimeSpan> _stages = new();
    private TimeSpan _start;
    private TimeSpan _last;

    public FrameStages(World world)
    {
        world.GetSystem<First>().Stages = this;
        world.GetSystem<Last>().Stages = this;
        Drawing drawing = world.GetSystem<Drawing>();
        // A mark is a pass that draws nothing and sits 50 after the pass it closes. Shadows end
        // just before the meshes instead. The order of the list doesn't matter, the number does.
        foreach ((string stage, int pass) in ((string, int)[])
            [("shadows", DrawPass.Meshes - 50), ("meshes", DrawPass.Meshes + 50), ("grass", DrawPass.Grass + 50),
            ("ground", DrawPass.Ground + 50), ("far plants", DrawPass.FlatPlants + 50), ("sky", DrawPass.Sky + 50)])
        {
            drawing.AddPass(new Mark(this, stage, pass));
        }
    }

    public void Begin()
    {
        _stages.Clear();
        // Both start at the same moment, so the stages of a frame add up to exactly the work that
        // End returns.
        _start = _last = ThreadClock.Now;
    }

    /// <summary>How long the whole frame took, about which it notes something where it was long.</summary>
    public TimeSpan End(string note)
    {
        Note("end");
        TimeSpan work = _last - _start;
        // With 30, 25, 22, 21 and 20 ms kept, a frame of 23 ms goes in and the one of 20 drops
        // out. The text is built only for frames that get in, with their six longest stages.
        if (_longest.Count < Kept || work > _longest[^1].Work)
        {
            _longest.Add((work, note + ": " + string.Join(", ", _stages.OrderByDescending(stage => stage.Value).Take(6)
                .Select(stage => $"{stage.Key} {stage.Value.TotalMilliseconds:0.0}"))));
            _longest.Sort((a, b) => b.Work.CompareTo(a.Work));
            if (_longest.Count > Kept)
            {
                _longest.RemoveAt(Kept);
            }
        }

        return work;
    }

    public void Print() => _longest.ForEach(frame => Console.WriteLine($"  {frame.Work.TotalMilliseconds:0.0} ms {frame.Stages}"));

    /// <summary>All since the last mark belongs to this step.</summary>
    private void Note(string stage)
    {
        TimeSpan now = ThreadClock.Now;
        // Adds to what is there, so a stage noted more than once in a frame keeps its whole time.
        _stages[stage] = _stages.GetValueOrDefault(stage) + now - _last;
        _last = now;
    }

    private sealed class Mark(FrameStages stages, string stage, int order) : DrawPass
    {
        public override int Order => order;

        public override void Draw(DrawContext context) => stages.Note(stage);
    }

    /// <summary>
    /// Running first in each phase, it closes what came before that phase. Without Stages it does
    /// nothing.
    /// </summary>
    private sealed class First : WorldSystem
    {
        public FrameStages? Stages { get; set; }

        protected internal override int Order => -1000;

        protected internal override void OnMotion() => Stages?.Note("starts and steps");

        protected internal override void OnPose() => Stages?.Note("components");

        protected internal override void OnDraw() => Stages?.Note("late components");
    }

    /// <summary>
    /// Running last in each phase, it closes the work of the other systems in it.
    /// </summary>
    private sealed class Last : WorldSystem
    {
        public FrameStages? Stages { get; set; }

        protected internal override int Order => 1000;

        protected internal override void OnInput() => Stages?.Note("arrivals and input");

        protected internal override void OnMotion() => Stages?.Note("motion");

        protected internal override void OnPose() => Stages?.Note("poses");

        protected internal override void OnDraw() => Stages?.Note("interface and sound");
    }
}
