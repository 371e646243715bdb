using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What a body's template needs so that its limbs can be hit and can fall: bodies, solid forms and joints on its bones. Bones
/// without any keep their place on the limb above. The reach is how far limbs get from the body's entity.
/// </summary>
internal sealed class LimbSet(Rig rig, float reach, string layer)
{
    /// <summary>Flames touch a limb up to fifty times a second.</summary>
    public const string HarmOfFlames = "damageOverTemperature: [[0, 0], [1000, 1.2]]";

    private readonly List<(string Bone, string Component)> _components = new();

    public string Layer => layer;

    /// <summary>The component for the entity with the animator.</summary>
    public string Root => Text($"{{ $type: \"RigidBody\", isKinematic: true, reach: {reach} }}");

    public IEnumerable<string> Get(string bone) => _components.Where(each => each.Bone == bone).Select(each => each.Component);

    /// <summary>Begins a limb; the rods and boxes of the bones below belong to it until one of these has a body.</summary>
    public void AddBody(string bone, float mass)
    {
        Add(bone, $"RigidBody\", mass: {mass}, isKinematic: true, drag: 0.1, angularDrag: 1.5, isInterpolated: true");
    }

    /// <summary>All in degrees. The first swing goes forwards and back, the second one sideways.</summary>
    public void AddJoint(string bone, Vector3 along, float twist, float swing1, float swing2, float middle = 0f)
    {
        string limits = Text($"lowTwist: {-twist}, highTwist: {twist}, swing1: {swing1}, swing2: {swing2}, swingMiddle: {middle}");
        Add(bone, $"BodyJoint\", twistAxis: {Write(Vector3.Normalize(along))}, {limits}");
    }

    /// <summary>A knee or an elbow.</summary>
    public void AddHinge(string bone, Vector3 axis, float low, float high)
    {
        Add(bone, $"BodyJoint\", twistAxis: {Write(Vector3.Normalize(axis))}, lowTwist: {low}, highTwist: {high}, swing1: 0, swing2: 0");
    }

    /// <summary>From the bone's joint to a place of the body at rest.</summary>
    public void AddRod(string bone, Vector3 end, float radius)
    {
        Vector3 way = end - rig.At(bone);
        Vector3 along = Vector3.Normalize(way);
        float pitch = MathF.Atan2(along.Z, along.Y) / Turn.Radians;
        float roll = -MathF.Asin(along.X) / Turn.Radians;
        float height = MathF.Max(way.Length(), radius * 2f);
        Add(bone, $"CapsuleCollider\", center: {Write(way / 2f)}, radius: {radius}, height: {height:0.###}, lean: [{pitch:0.#}, 0, {roll:0.#}]");
    }

    /// <summary>Trunks are boxes, which don't roll.</summary>
    public void AddBox(string bone, Vector3 low, Vector3 high)
    {
        Add(bone, $"BoxCollider\", center: {Write(((low + high) / 2f) - rig.At(bone))}, size: {Write(high - low)}");
    }

    /// <summary>Anything else that a limb has, as its fields are written in templates.</summary>
    public void AddComponent(string bone, string fields) => _components.Add((bone, $"{{ {fields} }}"));

    private static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    private static string Write(Vector3 value) => Text($"[{value.X:0.###}, {value.Y:0.###}, {value.Z:0.###}]");

    private void Add(string bone, FormattableString text) => _components.Add((bone, $"{{ $type: \"{Text(text)} }}"));
}
