/*
 * Switches states on components and checks which values remain. A state is a named preset; those
 * that are on are combined by their place in the list, with 'Default' at the bottom filling in the
 * rest. SetState works on one component, while the handler's activities pass a state on to
 * components beneath it. Make builds a figure with the same four states for the tests, and the
 * constructor registers the assembly because the presets name their type as text.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class StateTests : IDisposable
{
    private readonly TestWorld _test = new();

    public StateTests()
    {
        TypeNames.AddAssembly(typeof(StateTests).Assembly);
    }

    /// <summary>States that are switched in turn ("-Run" for off), with the speed and count that remain.</summary>
    [Theory]
    [InlineData("", 1f, 1)]
    [InlineData("Run Crouch", 5f, 2)]
    [InlineData("Run Crouch -Run", 0.5f, 2)]
    [InlineData("Run Crouch -Run -Crouch", 1f, 1)]
    [InlineData("Freeze Run", 1f, 1)]
    [InlineData("Freeze Run Crouch -Freeze", 5f, 2)]
    [InlineData("Run -Default", 5f, 1)]
    [InlineData("Nonsense", 1f, 1)]
    public void The_topmost_state_that_is_on_wins(string switches, float speed, int count)
    {
        Figure figure = Make(new Entity("Player"));
        // Removing empty entries lets the first row switch nothing at all.
        foreach (string name in switches.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            figure.SetState(name.TrimStart('-'), name[0] != '-');
        }

        // Fields are decided one by one: with Run and Crouch on, Speed 5 comes from Run, which
        // stands higher, and Count 2 from Crouch, as Run doesn't set it. Freeze blocks both, but
        // they stay switched on beneath it and return when it ends. Default can't be switched off,
        // and unknown names change nothing.
        Assert.Equal((speed, count), (figure.Speed, figure.Count));
        Assert.Equal("Default", figure.States[^1].Name);

        figure.ResetState();
        Assert.Equal((1f, 1, false), (figure.Speed, figure.Count, figure.StateEnabled("Run")));
    }

    [Fact]
    public void States_follow_the_activities_of_the_character()
    {
        var root = new Entity("Player");
        // The tree is built while switched off, so that the components wake up together with their
        // relatives in place.
        root.SetActive(false);
        FigureHandler handler = root.Add<FigureHandler>();
        Figure body = Make(root);
        Figure arm = Make(new Entity("Arm", root));
        Figure hand = Make(new Entity("Hand", arm.Entity));
        root.SetActive(true);
        _test.Run(2);
        // Only the arm is a direct child of the body; the hand belongs to the arm.
        Assert.Equal((1, 1), (hand.Inits, body.Children.Count));

        handler.Run.Start();
        Assert.Equal((5f, 5f, 5f), (body.Speed, arm.Speed, hand.Speed));
        // A disabled component cuts off its whole branch: the hand is enabled, yet misses the end
        // of Run. Reaching it takes the recursive call that includes disabled ones.
        arm.ComponentEnabled = false;
        handler.Run.Stop();
        Assert.Equal((1f, 5f, 5f), (body.Speed, arm.Speed, hand.Speed));
        handler.SetState("Run", false, recursive: true, includeDisabled: true);
        Assert.Equal(1f, hand.Speed);

        arm.ComponentEnabled = true;
        handler.Run.Start();
        handler.ResetActivityStates();
        // The reset reaches the body but not the hand, and Run itself goes on. Refreshing
        // therefore brings the speed of 5 back.
        Assert.Equal((1f, 5f), (body.Speed, hand.Speed));
        handler.RefreshActivityStates();
        Assert.Equal((5f, 5f), (body.Speed, hand.Speed));
    }

    [Fact]
    public void A_preset_that_is_applied_becomes_the_new_default()
    {
        Figure figure = Make(new Entity("Player"));
        figure.SetState("Run");
        var preset = new zt_ComponentPreset();
        preset.LoadFromTextAsset(new TextAsset { Text = "ComponentType Figure\nSpeed 3" });
        figure.ApplyPreset(preset);
        // The preset shows at once although Run is on.
        Assert.Equal(3f, figure.Speed);

        figure.SetState("Crouch");
        // Crouch alone would give 0.5. Run was still on and stands higher, so the next switch
        // brings its 5 back.
        Assert.Equal(5f, figure.Speed);
        figure.ResetState();
        Assert.Equal(3f, figure.Speed);
    }

    [Fact]
    public void A_name_used_twice_is_reported_and_the_lower_state_stays_blocked()
    {
        using var log = new LogNotes();
        Figure figure = Make(new Entity("Player"), ("Run", "Speed 9"));

        Assert.Equal(
            ["Warning: Figure on 'Player' has more than one state named: 'Run'. Only the topmost one will be used."],
            log.Texts);
        figure.SetState("Run");
        Assert.Equal(5f, figure.Speed);
        // The second Run sits just above Default, hence the index from the end.
        Assert.True(figure.States[^2].Blocked);
    }

    [Fact]
    public void An_object_stays_until_its_sounds_have_ended()
    {
        var entity = new Entity("Player");
        // 22050 samples at 44100 a second last half a second. The object is still on after the
        // first 16 frames and off after 36.
        var clip = new AudioClip(new short[22050], 44100, 1);
        AudioSource source = entity.Add<AudioSource>();
        Figure figure = Make(entity);
        source.PlayOnce(clip);
        _test.Run();

        figure.ActivateObject(false);
        _test.Run(15);
        Assert.True(entity.IsSelfActive);
        _test.Run(20);
        Assert.False(entity.IsSelfActive);
        figure.ActivateObject();
        Assert.True(entity.IsSelfActive);
    }

    public void Dispose() => _test.Dispose();

    private static Figure Make(Entity entity, params (string Name, string Lines)[] more)
    {
        bool wasActive = entity.IsSelfActive;
        // The states have to be in the list before the figure wakes up, so the entity is off
        // meanwhile. One that was already off stays so, for callers that switch on a whole tree
        // later.
        entity.SetActive(false);
        Figure figure = entity.Add<Figure>();
        figure.States.Add(new zt_State("Figure", "Default"));
        Add("Run", "Speed 5");
        Add("Crouch", "Speed 0.5\nCount 2");
        Add("Freeze", null);
        // The numbers mean Run and Crouch in the final order, although Default and Run hold these
        // places at this moment.
        figure.States[^1].StatesToBlock.AddRange([0, 1]);
        foreach ((string name, string lines) in more)
        {
            Add(name, lines);
        }

        // "Default" moves to the end, so the places of the others are one less.
        entity.SetActive(wasActive);
        return figure;

        void Add(string name, string? lines)
        {
            // A state without text sets no fields; Freeze does its work by blocking alone.
            TextAsset? text = lines is null ? null : new TextAsset { Name = name, Text = "ComponentType Figure\n" + lines };
            figure.States.Add(new zt_State("Figure", name, null, text));
        }
    }
}
