using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Makes a person's shape. Joints have three rings: one on the joint, wider and weighted half and half, and one before and
/// after it; so knees and elbows bend far without collapsing.
/// </summary>
internal sealed partial class PersonBody
{
    private readonly Rig _rig;
    private readonly PersonLook _look;
    private readonly Shape _shape = new();
    private readonly int _hips;
    private readonly int _spine;
    private readonly int _chest;
    private readonly int _neck;
    private readonly int _head;

    private PersonBody(Rig rig, PersonLook look)
    {
        _rig = rig;
        _look = look;
        _hips = rig["hips"];
        _spine = rig["spine"];
        _chest = rig["chest"];
        _neck = rig["neck"];
        _head = rig["head"];
    }

    public static Shape Make(Rig rig, PersonLook look)
    {
        var body = new PersonBody(rig, look);
        body.AddTrunk();
        body.AddHead();
        body.AddHeadgear();
        body.EnlargeHead();
        body.AddLuggage();
        foreach (float side in new[] { -1f, 1f })
        {
            body.AddArm(side);
            body.AddLeg(side);
        }

        return body._shape;
    }

    private static string Side(float side) => side < 0f ? "L" : "R";

    private static SkinWeight Of(int bone) => SkinWeight.Of(bone);

    private SkinWeight Waist(float hips) => SkinWeight.Of(_hips, hips, _spine);

    /// <summary>The skirt follows the thighs, in front more than behind, or knees come through.</summary>
    private SkinWeight Skirt(Vector3 at, float front, float back)
    {
        float share = MathF.Min(1f, MathF.Abs(at.X) / 0.11f) * (at.Z > 0.05f ? front : back);
        return SkinWeight.Of(_rig[at.X < 0f ? "thighL" : "thighR"], share, _hips);
    }

    private SkinWeight Shoulder(Vector3 at)
    {
        float share = Math.Clamp((MathF.Abs(at.X) - 0.1f) / 0.15f, 0f, 1f) * 0.35f;
        return SkinWeight.Of(_rig[at.X < 0f ? "collarL" : "collarR"], share, _chest);
    }

    private SkinPoint[] TrunkRing(float y, float x, float z, Func<Vector3, SkinWeight> weigh, float offset = 0f)
    {
        return SkinPoint.Ring(y, x * _look.Width, z * _look.Width, offset, 10, weigh);
    }

    private void AddTrunk()
    {
        SkinPoint[] hem;
        SkinPoint[] hips;
        if (_look.HasLongCoat)
        {
            hem = TrunkRing(0.70f, 0.245f, 0.20f, at => Skirt(at, 0.82f, 0.55f));
            hips = TrunkRing(0.86f, 0.225f, 0.175f, at => Skirt(at, 0.38f, 0.2f));
            _shape.Bridge(hem, hips, _look.Coat);
        }
        else
        {
            hem = hips = TrunkRing(0.84f, 0.19f, 0.15f, at => Skirt(at, 0.38f, 0.2f));
        }

        _shape.Close(hem, new Vector3(0f, 0.80f, 0f), Of(_hips), _look.Coat, 0.6f);
        SkinPoint[] former = hips;
        (SkinPoint[] Ring, Vector3 Color)[] rings =
        [
            (TrunkRing(0.975f, 0.205f, 0.155f, _ => Waist(0.75f)), _look.Coat),
            (TrunkRing(1.03f, 0.205f, 0.155f, _ => Waist(0.35f)), _look.Leather),
            (TrunkRing(1.18f, 0.235f, 0.17f, _ => SkinWeight.Of(_spine, 0.5f, _chest), 0.005f), _look.Coat),
            (TrunkRing(1.33f, 0.25f, 0.175f, Shoulder), _look.Coat),
            (TrunkRing(1.415f, 0.185f, 0.135f, Shoulder, -0.005f), _look.Coat),
            (TrunkRing(1.465f, 0.085f, 0.085f, _ => SkinWeight.Of(_chest, 0.6f, _neck), -0.005f), _look.Coat),
        ];
        foreach ((SkinPoint[] ring, Vector3 color) in rings)
        {
            _shape.Bridge(former, ring, color);
            former = ring;
        }

        float front = 0.16f * _look.Width;
        _shape.Block(new Vector3(0f, 1f, front), new Vector3(0.07f, 0.055f, 0.02f), Waist(0.55f), _look.Metal);
        if (_look.HasLongCoat)
        {
            _shape.Block(
                new Vector3(0f, 1.18f, front), new Vector3(0.022f, 0.28f, 0.02f), SkinWeight.Of(_spine, 0.5f, _chest),
                    _look.Leather, 1f, Turn.X(1f));
        }
    }

    private void AddLuggage()
    {
        if (_look.HasVest)
        {
            foreach (float x in new[] { -0.11f, 0.11f })
            {
                _shape.Block(new Vector3(x, 1.13f, 0.175f), new Vector3(0.15f, 0.15f, 0.06f), SkinWeight.Of(_spine, 0.6f, _chest),
                    _look.Pack);
                _shape.Block(new Vector3(x, 1.30f, 0.17f), new Vector3(0.13f, 0.11f, 0.05f), Of(_chest), _look.Pack);
            }

            _shape.Block(new Vector3(0f, 1.25f, -0.175f), new Vector3(0.34f, 0.34f, 0.05f), Of(_chest), _look.Pack);
        }

        if (_look.HasScarf)
        {
            SkinPoint[] low = SkinPoint.Ring(1.415f, 0.165f, 0.15f, 0.005f, 8, _ => Of(_chest));
            SkinPoint[] middle = SkinPoint.Ring(1.465f, 0.15f, 0.14f, 0.005f, 8, _ => SkinWeight.Of(_chest, 0.6f, _neck));
            SkinPoint[] high = SkinPoint.Ring(1.505f, 0.10f, 0.105f, 0.01f, 8, _ => Of(_neck));
            _shape.Bridge(low, middle, _look.Scarf);
            _shape.Bridge(middle, high, _look.Scarf, 0.92f);
            _shape.Close(high, new Vector3(0f, 1.48f, 0f), Of(_neck), _look.Scarf, 0.7f);
        }

        if (!_look.HasPack)
        {
            return;
        }

        _shape.Block(new Vector3(0f, 1.22f, -0.255f), new Vector3(0.33f, 0.40f, 0.18f), Of(_chest), _look.Pack, 0.92f);
        _shape.Block(new Vector3(0f, 1.09f, -0.355f), new Vector3(0.22f, 0.14f, 0.06f), Of(_chest), _look.Pack, 1f, null, 0.8f);
        _shape.Limb(
            _look.Leather, 6, Vector3.UnitY,
            (new Vector3(-0.20f, 1.46f, -0.25f), 0.055f, 0.055f, Of(_chest)), (new Vector3(0.20f, 1.46f, -0.25f), 0.055f, 0.055f, Of(_chest)));
        foreach (float x in new[] { -0.094f, 0.094f })
        {
            _shape.Block(new Vector3(x, 1.20f, 0.158f), new Vector3(0.038f, 0.26f, 0.016f), SkinWeight.Of(_chest, 0.6f, _spine),
                _look.Leather, 1f, Turn.X(1.5f));
            _shape.Block(new Vector3(x, 1.372f, 0.144f), new Vector3(0.038f, 0.105f, 0.016f), Of(_chest), _look.Leather, 1f,
                Turn.X(-24f));
        }
    }

    /// <summary>A limb of two bones with the three rings of its joint.</summary>
    private void AddLimb(
        Vector3 color, int sides, Vector3 side, (string Upper, string Lower, string End) bones, (float Top, float Joint,
            float End) radius,
        float depth, SkinWeight top, float endAt)
    {
        int upper = _rig[bones.Upper], lower = _rig[bones.Lower];
        Vector3 start = _rig.At(bones.Upper), joint = _rig.At(bones.Lower);
        Vector3 end = Vector3.Lerp(joint, _rig.At(bones.End), endAt);
        Vector3 before = Turn.Normal(joint - start) * radius.Joint * 0.75f;
        Vector3 after = Turn.Normal(end - joint) * radius.Joint * 0.75f;
        _shape.Limb(
            color, sides, side,
            (start, radius.Top, radius.Top * depth, top),
            (Vector3.Lerp(start, joint, 0.3f), radius.Top * 1.02f, radius.Top * 1.02f * depth, Of(upper)),
            (joint - before, radius.Joint, radius.Joint * depth, SkinWeight.Of(upper, 0.92f, lower)),
            (joint, radius.Joint * 1.12f, radius.Joint * 1.12f * depth, SkinWeight.Of(upper, 0.5f, lower)),
            (joint + after, radius.Joint, radius.Joint * depth, SkinWeight.Of(upper, 0.08f, lower)),
            (end, radius.End, radius.End * depth, Of(lower)));
    }

    private void AddArm(float x)
    {
        string side = Side(x);
        int collar = _rig["collar" + side], arm = _rig["arm" + side], hand = _rig["hand" + side];
        AddLimb(
            _look.Coat, 7, Vector3.UnitZ, ("arm" + side, "forearm" + side, "hand" + side), (0.088f, 0.078f, 0.066f), 1f,
            SkinWeight.Of(arm, 0.6f, collar), 0.93f);

        // A cap of its own keeps the shoulder round when the arm rises.
        Vector3 shoulder = _rig.At("arm" + side);
        Vector3 along = Turn.Normal(_rig.At("forearm" + side) - shoulder);
        _shape.Limb(
            _look.Coat, 7, Vector3.UnitZ,
            (shoulder - (along * 0.085f) - new Vector3(x * 0.03f, 0f, 0f), 0.045f, 0.045f, SkinWeight.Of(collar, 0.7f, arm)),
            (shoulder - (along * 0.035f), 0.092f, 0.092f, SkinWeight.Of(collar, 0.4f, arm)),
            (shoulder + (along * 0.07f), 0.09f, 0.09f, Of(arm)));

        // Palm, loosely closed fingers and a thumb.
        Vector3 wrist = _rig.At("hand" + side);
        Quaternion hanging = Turn.Z(x * 30f);
        Vector3 At(float a, float b, float c) => wrist + Vector3.Transform(new Vector3(a, b, c), hanging);
        _shape.Block(At(0f, -0.035f, 0f), new Vector3(0.05f, 0.085f, 0.085f), Of(hand), _look.Skin, 1f, hanging);
        _shape.Block(At(-x * 0.012f, -0.098f, 0f), new Vector3(0.048f, 0.06f, 0.08f), Of(hand), _look.Skin, 1f,
            hanging * Turn.Z(-x * 28f), 0.95f);
        _shape.Block(At(-x * 0.02f, -0.045f, 0.046f), new Vector3(0.03f, 0.07f, 0.03f), Of(hand), _look.Skin, 1f,
            hanging * Turn.X(-14f));
    }

    private void AddLeg(float x)
    {
        string side = Side(x);
        int thigh = _rig["thigh" + side], shin = _rig["shin" + side], foot = _rig["foot" + side], toes = _rig["toes" + side];

        // Under the coat of slim people there is less room.
        float top = 0.108f * MathF.Min(1f, _look.Width * _look.Width);
        AddLimb(
            _look.Trousers, 6, Vector3.UnitX, ("thigh" + side, "shin" + side, "foot" + side), (top, 0.088f, 0.07f), 1.05f,
            SkinWeight.Of(thigh, 0.6f, _hips), 0.8f);

        float center = _rig.At("foot" + side).X;
        _shape.Limb(
            _look.Boots, 6, Vector3.UnitX,
            (new Vector3(center, 0.27f, -0.005f), 0.083f, 0.088f, Of(shin)),
            (new Vector3(center, 0.13f, -0.005f), 0.068f, 0.075f, SkinWeight.Of(shin, 0.7f, foot)),
            (new Vector3(center, 0.07f, 0f), 0.062f, 0.08f, Of(foot)));

        SkinPoint[] Section(float z, float half, float height, SkinWeight weight)
        {
            ReadOnlySpan<(float X, float Y)> outline = [(-1f, 0f), (-1f, 0.6f), (-0.6f, 1f), (0.6f, 1f), (1f, 0.6f), (1f, 0f)];
            SkinPoint[] section = new SkinPoint[outline.Length];
            for (int i = 0; i < section.Length; i++)
            {
                section[i] = new SkinPoint(new Vector3(center + (outline[i].X * half), outline[i].Y * height, z), weight);
            }

            return section;
        }

        SkinPoint[] heel = Section(-0.085f, 0.05f, 0.11f, Of(foot));
        SkinPoint[] instep = Section(0.02f, 0.058f, 0.135f, Of(foot));
        SkinPoint[] ball = Section(0.115f, 0.062f, 0.088f, SkinWeight.Of(foot, 0.5f, toes));
        SkinPoint[] tip = Section(0.200f, 0.052f, 0.058f, Of(toes));
        _shape.Close(heel, new Vector3(center, 0.05f, -0.085f), Of(foot), _look.Boots);
        _shape.Bridge(heel, instep, _look.Boots);
        _shape.Bridge(instep, ball, _look.Boots);
        _shape.Bridge(ball, tip, _look.Boots);
        _shape.Close(tip, new Vector3(center, 0.025f, 0.205f), Of(toes), _look.Boots);
    }
}
