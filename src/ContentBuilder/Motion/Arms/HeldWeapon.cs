using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A weapon in the player's hands, written down once: its model in parts, two holds, its place before the eye, its sight line and
/// its blow. Model, clips, controller and template are made from that. Its origin is at the trigger, the barrel lies along z, all
/// in metres. A class is named for its item, and for the template in "Weapons" that takes "Weapons/Held/ITEM" and gives it
/// sounds.
/// </summary>
internal abstract class HeldWeapon : IContentMaker
{
    /// <summary>The folder of clips and controllers.</summary>
    public const string Clips = "Motion/Held";

    private const string Models = "Models/Held";

    /// <summary>Shapes are built so much larger and shrunk again: facets of a millimetre would count as none.</summary>
    public const float Size = 20f;

    private readonly List<WeaponPart> _parts = new();
    private readonly List<(string Name, string On, Vector3 At, string Template)> _places = new();
    private readonly Dictionary<string, Act> _acts = new();
    private Shape _body = new();
    private Spot? _right;
    private Spot? _left;

    public string Name => GetType().Name;

    public IReadOnlyList<WeaponPart> Parts => _parts;

    /// <summary>Where it is held, before the eye.</summary>
    public Spot Ready { get; protected set; } = Spot.Eye(0.085f, -0.13f, 0.40f);

    /// <summary>How it is carried at a run: pistols with the muzzle up, long ones across the chest.</summary>
    public Spot Running { get; protected set; } = Spot.Eye(0.115f, -0.150f, 0.40f, -34f, -14f, -10f);

    public Recoil Recoil { get; protected set; } = new();

    public bool IsZoomable { get; protected set; } = true;

    public Spot Right => _right ??= RightHold.Solve();

    public virtual Spot Left => _left ??= LeftHold.Solve();

    /// <summary>Where the sights come before the eye.</summary>
    public Spot Aimed
    {
        get
        {
            Vector3 line = Turn.Normal((Bead ?? (Sight + Vector3.UnitZ)) - Sight);
            Quaternion turned = Turn.Between(line, Vector3.UnitY, Vector3.UnitZ, Vector3.UnitY);
            return new Spot("", new Vector3(0f, 0f, Relief) - Vector3.Transform(Sight, turned), turned);
        }
    }

    /// <summary>A hand may also be there for things that it is given.</summary>
    private bool HasModel => _body.Facets.Length > 0;

    /// <summary>Ways to draw the weapon: from "Away" into the hand.</summary>
    public virtual CycleWay[] Draws => [new CycleWay("Draw", "Retrive")];

    /// <summary>What can be done with it when it is at rest, besides aiming.</summary>
    public virtual CycleWay[] Uses => [new CycleWay(ReloadState, "Reload") { Fade = 0.06f }, new CycleWay("Fire", "Fire")];

    /// <summary>What can be done with it while it is aimed, besides taking it down.</summary>
    public virtual CycleWay[] AimedUses => [new CycleWay("Fire zoomed", "Fire")];

    /// <summary>The state in which a reload begins.</summary>
    public virtual string ReloadState => "Reload";

    /// <summary>The way in which the game asks for it.</summary>
    protected virtual string ReloadParameter => "Trigger";

    protected Hold RightHold { get; set; } = new();

    protected Hold LeftHold { get; set; } = new() { Side = -1f };

    /// <summary>The notch that one looks through.</summary>
    protected Vector3 Sight { get; set; }

    /// <summary>The front sight, where the line isn't along the barrel: over a rib one looks down on it a little.</summary>
    protected Vector3? Bead { get; set; }

    /// <summary>How far the eye is behind the notch.</summary>
    protected float Relief { get; set; } = 0.3f;

    /// <summary>The blow when it is aimed, as a share.</summary>
    protected float AimedShare { get; set; } = 0.55f;

    /// <summary>Seconds to draw it, to put it away and to aim.</summary>
    protected (float Draw, float Away, float Aim) Times { get; set; } = (0.50f, 0.38f, 0.22f);

    private static Spot Away => Spot.Eye(0.16f, -0.50f, 0.26f, 52f, -20f, -14f);

    public void Make(ContentOutput output)
    {
        Describe();
        AddActs();
        var clips = new RigWriter(ArmsRig.Make(_parts));
        foreach ((string name, Act act) in _acts)
        {
            act.Write(clips, name);
        }

        var cycle = new WeaponCycle(this);
        AddStates(cycle);
        output.Write($"{Clips}/{Name}.glb", clips.ToBytes());
        output.Write($"{Clips}/{Name}.asset", WriteController(cycle));
        if (HasModel)
        {
            output.Write($"{Models}/{Name}.glb", WriteModel());
        }

        output.Write($"Weapons/Held/{Name}.object", new ArmsTemplate(Name, ArmsRig.Make(_parts), GetPlaces, GetMesh).Write());
    }

    /// <summary>A part at its place, moved and turned.</summary>
    public Spot At(string part, float x = 0f, float y = 0f, float z = 0f, float pitch = 0f, float yaw = 0f, float roll = 0f)
    {
        WeaponPart found = Find(part);
        return new Spot(found.On, found.Offset + new Vector3(x, y, z), Turn.Of(new Vector3(pitch, yaw, roll)));
    }

    /// <summary>Slow breaths, by their size.</summary>
    protected static Func<float, (Vector3 At, Vector3 Turned)> Breathe(float size) => time =>
    {
        float breath = Turn.Sine(time / 4.5f), late = Turn.Sine((time / 4.5f) - 0.18f), slow = Turn.Sine((time / 4.5f) + 0.4f);
        return (
            new Vector3(0.0006f * slow, 0.0028f * breath, -0.0012f * late) * size,
            new Vector3(-0.55f * late, 0.25f * slow, 0.35f * breath) * size);
    };

    /// <summary>All that is known of this weapon.</summary>
    protected abstract void Describe();

    /// <summary>
    /// Adds the clips of its kind to those that all weapons have; a later clip takes the place of one of the same name.
    /// </summary>
    protected virtual void AddActs()
    {
        (float draw, float away, float aim) = Times;
        Add("idle", new Act(this, 4.5f, loops: true) { Drift = Breathe(1f) });
        Add("aimed", new Act(this, 4.5f, Aimed, true) { Drift = Breathe(0.22f) });
        Add("away", new Act(this, 0.5f, Away, true));
        Add("run", new Act(this, 1f, Running, true));
        Add("zoom-in", new Act(this, aim).Move("weapon", 0f, aim, Aimed));
        Add("zoom-out", new Act(this, aim * 1.1f, Aimed).Move("weapon", 0f, aim * 1.1f, Ready));

        // The muzzle comes up first and dips back into its place.
        Add("draw", new Act(this, draw, Away)
            .Move("weapon", 0f, draw * 0.62f, Ready.Moved(0.004f, 0.022f, -0.015f, -9f, 3f, -5f), Pace.Fast)
            .Move("weapon", draw * 0.62f, draw, Ready));
        Add("put-away", new Act(this, away)
            .Move("weapon", 0f, away * 0.3f, Ready.Moved(0f, 0.012f, -0.01f, -5f, 0f, -3f))
            .Move("weapon", away * 0.3f, away, Away, Pace.Strike));
    }

    /// <summary>What moves otherwise than a weapon writes its own.</summary>
    protected virtual string WriteController(WeaponCycle cycle) => cycle.Write(ReloadParameter);

    /// <summary>Adds the states "Fire", "Fire zoomed" and that in which a reload begins.</summary>
    protected abstract void AddStates(WeaponCycle cycle);

    /// <summary>
    /// A held trigger fires once, unless the gun goes on by itself: its clip repeats, and may be left in the middle of a
    /// pass, or a short tap would fire nothing. One with two barrels says from which: " left". That is the last shot, after
    /// which the game takes it from the eye at once.
    /// </summary>
    protected void AddFire(WeaponCycle cycle, bool goesOn = false, string from = "")
    {
        CycleWay back = goesOn ? new CycleWay("Idle", "!Fire") { After = 0.5f, Fade = 0.14f } : new CycleWay("Idle", "!Fire") { After = 1f, Fade = 0.06f };
        string clip = "fire" + from.Replace(' ', '-');
        cycle.Add("Fire" + from, clip, "FireRate", "FireStateHandler", [back]);
        if (IsZoomable)
        {
            cycle.Add($"Fire{from} zoomed", $"{clip}-aimed", "FireRate", "FireStateHandler",
                from == "" ? [back with { To = "Zoomed" }] : [new CycleWay("Zoom out", "ZoomOff") { After = 0.1f }, back with { To = "Zoomed" }]);
        }
    }

    /// <summary>
    /// After each shot hands work a bolt or a pump, by the clips "work" and "work-aimed". Nobody looks through a telescope
    /// then. It stays aimed afterwards, unless the game has said otherwise by the moment in which the work ends: so that has
    /// no fade.
    /// </summary>
    protected void AddFireByHand(WeaponCycle cycle, bool hasTelescope = false)
    {
        cycle.Add("Fire", "fire", "FireRate", "FireStateHandler", [new CycleWay("Work") { After = 1f }]);
        cycle.Add("Work", "work", "FireRate", "", [new CycleWay("Idle", "!Fire") { After = 1f, Fade = 0.06f }]);
        cycle.Add("Fire zoomed", "fire-aimed", "FireRate", "FireStateHandler", [new CycleWay("Work zoomed") { After = 1f }]);
        cycle.Add("Work zoomed", "work-aimed", "FireRate", hasTelescope ? "SniperZoomDisabler" : "",
            [new CycleWay("Zoomed", "!Fire") { After = 1f }]);
    }

    protected void Add(string clip, Act act) => _acts[clip] = act;

    /// <summary>What doesn't move.</summary>
    protected void Build(Action<Shape> build) => _body = MakeShape("weapon", build);

    /// <summary>What moves about a pivot, on the weapon or on an earlier part.</summary>
    protected void AddPart(string name, Vector3 pivot, Action<Shape> build, string on = "weapon")
    {
        Vector3 origin = on == "weapon" ? default : Find(on).Pivot;
        _parts.Add(new WeaponPart(name, on, pivot, pivot - origin, MakeShape(name, build)));
    }

    /// <summary>A point that templates and code find by its name: "muzzle", "port", places for what can be attached.</summary>
    protected void Mark(string name, Vector3 at, string on = "weapon", string template = "") => _places.Add((name, on, at, template));

    protected bool HasPart(string name) => _parts.Exists(part => part.Name == name);

    private static Shape MakeShape(string name, Action<Shape> build)
    {
        var shape = new Shape(name.Length + 3) { Variety = 0.03f };
        return shape.Within(Matrix4x4.CreateScale(Size), () => build(shape));
    }

    private WeaponPart Find(string name) => _parts.Find(part => part.Name == name) ?? throw new ArgumentException($"{Name} has no {name}.");

    private IEnumerable<(string Name, Vector3 At, string Template)> GetPlaces(string bone)
    {
        return _places.Where(place => place.On == bone).Select(place => (place.Name, place.At, place.Template));
    }

    private string GetMesh(string bone)
    {
        return (bone == "weapon" && HasModel) || HasPart(bone) ? $"{Models}/{Name}#{bone}" : "";
    }

    private byte[] WriteModel()
    {
        // Parts that come out of the weapon, such as magazines, mustn't leave their shadows on it.
        Shape[] beside = _parts.Where(part => !part.Name.StartsWith("magazine", StringComparison.Ordinal)).Select(part => part.Shape).ToArray();
        var file = new ModelWriter().Add(new ModelNode("weapon", Finish(_body, default, beside)));
        foreach (WeaponPart part in _parts)
        {
            file.Add(new ModelNode(part.Name, Finish(part.Shape, part.Pivot)));
        }

        return file.ToBytes();
    }

    /// <summary>Darkens the corners, and takes the shape to its own size and about its pivot.</summary>
    private static Shape Finish(Shape large, Vector3 pivot, params Shape[] beside)
    {
        large.BakeSky(new SkyRays { Reach = 1f, Count = 32, Least = 0.35f }, beside);
        return new Shape().Add(large, Matrix4x4.CreateScale(1f / Size) * Matrix4x4.CreateTranslation(-pivot));
    }
}
