using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// The right hand that takes a grenade or bottle from below, draws back and throws it over the shoulder. What it holds hangs on
/// the place "anchor"; between throws there is nothing to be seen.
/// </summary>
internal sealed class ThrowingArm : HeldWeapon
{
    private static readonly Spot s_below = Spot.Eye(0.20f, -0.46f, 0.24f, 30f, -8f, 10f);
    private static readonly Spot s_drawn = Spot.Eye(0.285f, -0.070f, 0.54f, -42f, 12f, -22f);

    protected override string WriteController(WeaponCycle cycle)
    {
        string State(string name, string clip, string ways) =>
            $"      \"{name}\": {{ clip: \"{Clips}/{Name}#{clip}\", tag: \"{name}\", transitions: [{ways}] }},\n";
        return """
            {
              $type: "AnimatorController",
              parameters: { "Start throw": "Trigger", Throw: "Trigger" },
              layers: [{
                name: "Arm",
                states: {

            """
            + State("Idle", "rest", "{ to: \"Take\", when: [\"Start throw\"] }")
            + State("Take", "take", "{ to: \"Hold\", after: 1 }")
            + State("Hold", "hold", "{ to: \"Swing\", when: [\"Throw\"], fade: 0.03 }")
            + State("Swing", "swing", "{ to: \"Idle\", after: 1 }")
            + "    },\n  }],\n}\n";
    }

    protected override void Describe()
    {
        IsZoomable = false;
        Ready = Spot.Eye(0.078f, -0.122f, 0.42f, 6f, 10f, -10f);
        RightHold = new Hold
        {
            Middle = new(0f, -0.004f, 0f), Fingers = new(-0.52f, 0.10f, 0.85f), Palm = new(-0.84f, 0f, -0.52f), Depth = 0.051f,
            Along = 0.076f, ThumbTip = new(-0.020f, 0.022f, -0.036f), ThumbPole = new(0f, 1f, -0.6f), Fan = 3f,
            Solids = [new(Vector3.Zero, new(0.0355f, 0.0360f, 0.0355f), 0.034f)],
        };
        LeftHold = new Hold
        {
            Side = -1f, Middle = new(-0.25f, -0.5f, -0.1f), Fingers = new(0.3f, 0f, 0.95f), Palm = new(0.9f, -0.3f, 0f),
            Depth = 0.03f, Along = 0.07f, ThumbTip = new(-0.2f, -0.5f, 0f), ThumbPole = new(-0.5f, 1f, 0f),
            Solids = [new(new(-0.25f, -0.5f, -0.1f), new(0.02f, 0.03f, 0.02f), 0.01f)],
        };
        Mark("anchor", Vector3.Zero);
    }

    protected override void AddActs()
    {
        Add("rest", new Act(this, 0.1f, s_below, true));
        Add("take", new Act(this, 0.34f, s_below)
            .Move("weapon", 0f, 0.2f, Ready.Moved(0.02f, 0.03f, -0.04f), Pace.Fast).Move("weapon", 0.2f, 0.34f, s_drawn));
        Add("hold", new Act(this, 4.5f, s_drawn, true) { Drift = Breathe(1.2f) });
        Add("swing", new Act(this, 0.42f, s_drawn).Move("weapon", 0f, 0.12f, Spot.Eye(0.06f, 0.02f, 0.56f, 40f, -10f, 10f), Pace.Strike)
            .Move("weapon", 0.12f, 0.4f, s_below, Pace.Fast).Call(0.1f, "Throw"));
    }

    protected override void AddStates(WeaponCycle cycle)
    {
    }
}
