using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Emberwold.ContentBuilder;

/// <summary>
/// The controller from which those of all weapons derive. It begins and ends in "Away", where a draw waits for its trigger. A
/// weapon is put away from any state. How it fires and is reloaded is said by its kind.
/// </summary>
internal sealed class WeaponCycle
{
    /// <summary>Of the state with which a reload begins that the game takes for done before its clips are over.</summary>
    public const string ForbidAiming = "{ $type: \"ChangeZoomState\", newZoomState: \"DisallowedOnEnter\" }";

    /// <summary>Of the state with which it ends.</summary>
    public const string AllowAiming = "{ $type: \"ChangeZoomState\", newZoomState: \"AllowedOnExit\" }";

    private readonly List<string> _states = new();

    public WeaponCycle(HeldWeapon weapon)
    {
        Clips = $"{HeldWeapon.Clips}/{weapon.Name}";
        CycleWay[] zoom = weapon.IsZoomable ? [new CycleWay("Zoom in", "ZoomOn")] : [];
        CycleWay[] use = [.. weapon.Uses, .. zoom];
        Add("Away", "away", "", weapon.Draws);
        Add("Draw", "draw", "", new CycleWay("Idle") { After = 1f, Fade = 0.08f });
        Add("Idle", "idle", "", [.. use, new CycleWay("Run", "MoveSpeed > 4.5") { Fade = 0.22f }]);
        Add("Run", "run", "", [.. use.Select(way => way with { Fade = 0.1f }), new CycleWay("Idle", "MoveSpeed < 4.5") { Fade = 0.18f }]);
        if (weapon.IsZoomable)
        {
            Add("Zoom in", "zoom-in", "ZoomInStateHandler", new CycleWay("Zoomed") { After = 1f });
            Add("Zoomed", "aimed", "", [.. weapon.AimedUses, new CycleWay("Zoom out", "ZoomOff")]);
            Add("Zoom out", "zoom-out", "ZoomOutStateHandler", new CycleWay("Idle") { After = 1f, Fade = 0.05f });
        }

        Add("Put away", "put-away", "PutAwayStateHandler", new CycleWay("Away") { After = 1f });
    }

    private string Clips { get; }

    /// <summary>Adds a state that plays a clip. The behaviours are written as in controllers, or one by its name.</summary>
    public void Add(string name, string clip, string behaviours, params IEnumerable<CycleWay> ways) => Add(name, clip, "", behaviours, ways);

    /// <summary>The clip's speed follows a parameter.</summary>
    public void Add(string name, string clip, string speed, string behaviours, IEnumerable<CycleWay> ways)
    {
        string listed = behaviours == "" || behaviours.StartsWith('{') ? behaviours : $"{{ $type: \"{behaviours}\" }}";
        _states.Add($$"""
                  "{{name}}": {
                    clip: "{{Clips}}#{{clip}}", speedParameter: "{{speed}}", tag: "{{name.Split(' ')[0]}}",
                    behaviours: [{{listed}}],
                    transitions: [{{string.Join(", ", ways)}}],
                  },

            """);
    }

    /// <param name="reload">How the game asks for a reload: by a "Trigger", or by a "Bool" that it takes back.</param>
    public string Write(string reload)
    {
        return new StringBuilder($$"""
            {
              $type: "AnimatorController",
              parameters: {
                Fire: "Bool", Reload: "{{reload}}", ZoomOn: "Trigger", ZoomOff: "Trigger", PutAway: "Trigger", Retrive: "Trigger",
                MoveSpeed: "Float", "Is one shot weapon": "Bool", "Ammo to reload": "Int", "Pump after shoot": "Bool",
                reload_speed: "Float", FireRate: "Float", "Random attack": "Int", "Random position": "Int",
                "Has arrow": "Bool", "Is empty": "Bool", Loaded: "Int",
              },
              defaults: { reload_speed: 1, FireRate: 1 },
              layers: [{
                name: "Arms",
                fromAny: [{ to: "Put away", when: ["PutAway"], fade: 0.08 }],
                states: {

            """).AppendJoin("", _states).Append("""
                },
              }],
            }

            """).ToString();
    }
}
