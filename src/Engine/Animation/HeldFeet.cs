using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Puts feet and paws on the ground as it really is, beside the animator whose clips know only a level floor. A foot that has
/// come down stays at its place until the clip lifts it, whatever the body does meanwhile: it starts, brakes, turns. What would
/// stay too far behind makes a quick step of its own. So nobody needs clips for turning on the spot.
/// </summary>
public sealed class HeldFeet : Component
{
    /// <summary>How far a foot may stay behind or ahead, in lengths of its leg.</summary>
    private const float Farthest = 0.27f;

    /// <summary>How far from the body's own level ground is looked for, in metres.</summary>
    private const float Reach = 0.5f;

    /// <summary>Frames between two looks at the ground below a foot in the air; neighbours take turns.</summary>
    private const int Pause = 3;

    /// <summary>The bones that stand on the ground. The bone above each is the end of the leg.</summary>
    [Authored] private List<string> _feet = ["toesL", "toesR"];

    /// <summary>A body on four legs lies along the slope; others stay upright.</summary>
    [Authored] private bool _leans;

    /// <summary>Layers of ground that can be stood on.</summary>
    [Authored] private LayerMask _ground = LayerMask.Of(0);

    private HeldFoot[] _found = [];
    private Animator? _animator;

    /// <summary>The first bone, which takes the whole body along.</summary>
    private Transform? _root;
    private float _level;
    private float _lean;
    private Vector3 _formerPlace;
    private int _turn;

    /// <summary>A foot has come down at a place in the world.</summary>
    public event Action<Vector3>? FootDown;

    protected internal override void OnEnabled()
    {
        _animator = Entity.Get<Animator>();
        if (_animator != null)
        {
            _animator!.Feet = this;
            _formerPlace = new Vector3(float.MaxValue);
        }
    }

    protected internal override void OnDisabled()
    {
        if (_animator != null && _animator!.Feet == this)
        {
            _animator.Feet = null;
        }
    }

    /// <summary>
    /// Solves each leg once. The ends are where the blend of clips has the ankles, for those that the animator knows.
    /// </summary>
    internal void Place(Animator animator, ReadOnlySpan<Transform?> ends, ReadOnlySpan<Vector3> endPlaces)
    {
        if (_found.Length == 0 && !FindFeet(animator))
        {
            return;
        }

        float frame = animator.Frame;
        Vector3 body = Transform.Position;
        bool hasLeapt = Vector3.DistanceSquared(body, _formerPlace) > 1f;
        _formerPlace = body;
        foreach (HeldFoot foot in _found)
        {
            ReadClip(foot, ends, endPlaces);
            if (hasLeapt)
            {
                LookDown(foot, foot.ClipTip);
                (foot.IsHeld, foot.Shift, foot.Step, foot.Ground, foot.Slope) =
                    (false, default, 0f, foot.WantedGround, foot.WantedSlope);
            }

            if (frame > 0f)
            {
                Advance(foot, frame);
            }
        }

        PlaceBody(hasLeapt ? 1f : GetShare(frame, 0.06f));
        foreach (HeldFoot foot in _found)
        {
            PlaceLeg(foot);
        }
    }

    private static float GetShare(float frame, float seconds) => 1f - MathF.Exp(-frame / seconds);

    private bool FindFeet(Animator animator)
    {
        var found = new HeldFoot[_feet.Count];
        for (int i = 0; i < found.Length; i++)
        {
            if (animator.FindBone(_feet[i]) is not { Parent.Parent.Parent: not null } tip)
            {
                Log.Error($"'{Entity.Name}' has no leg that ends in a bone '{_feet[i]}'.", this);
                ComponentEnabled = false;
                return false;
            }

            float legLength = tip.Parent.LocalPosition.Length() + tip.Parent.Parent.LocalPosition.Length();
            found[i] = new HeldFoot(tip, animator.GetRestHeight(tip), legLength);
        }

        _found = found;
        _turn = InstanceId;
        _root = found[0].Tip;
        while (_root.Parent != Transform)
        {
            _root = _root.Parent!;
        }

        return true;
    }

    private void ReadClip(HeldFoot foot, ReadOnlySpan<Transform?> ends, ReadOnlySpan<Vector3> endPlaces)
    {
        Transform end = foot.Tip.Parent!;
        foot.ClipEnd = end.Position;
        foot.ClipTip = foot.Tip.Position;
        for (int i = 0; i < ends.Length; i++)
        {
            if (ReferenceEquals(ends[i], end))
            {
                foot.ClipTip += endPlaces[i] - foot.ClipEnd;
                foot.ClipEnd = endPlaces[i];
            }
        }
    }

    /// <summary>Whether a foot is down is the clip's to say: raised by a stair, it still is.</summary>
    private void Advance(HeldFoot foot, float frame)
    {
        float scale = Transform.Scale.Y;
        float farthest = Farthest * foot.LegLength * scale;
        bool isDown = foot.ClipTip.Y - Transform.Position.Y < ((foot.Height * 1.25f) + 0.004f) * scale;
        foot.WasUp |= !isDown;
        if (foot.IsHeld)
        {
            Vector3 place = foot.Place;
            if (foot.Carrier is { IsDead: false } carrier)
            {
                place = carrier.PointToWorld(place);
                float rise = place.Y - foot.WantedGround;
                foot.WantedGround += rise;
                foot.Ground += rise;
                _level += rise / _found.Length;
            }

            foot.Shift = (place - foot.ClipTip) with { Y = 0f };
            bool isNear = foot.Shift.LengthSquared() < farthest * farthest
                && MathF.Abs(foot.WantedGround - Transform.Position.Y) < Reach;
            foot.IsHeld = isDown && isNear;
            foot.Step = foot.IsHeld || !isDown ? 0f : 1f;
        }

        if (!foot.IsHeld)
        {
            foot.Shift *= MathF.Exp(-frame / 0.05f);
            foot.Step *= MathF.Exp(-frame / 0.07f);
            Vector3 tip = foot.ClipTip + foot.Shift;
            if (isDown && foot.Shift.LengthSquared() < farthest * farthest * 0.03f)
            {
                Transform? carrier = LookDown(foot, tip);
                foot.IsHeld = true;
                foot.Carrier = carrier is { Entity.IsStatic: false } ? carrier : null;
                foot.Place = foot.Carrier is null ? tip : foot.Carrier.PointToLocal(tip with { Y = foot.WantedGround });
                if (foot.WasUp)
                {
                    foot.WasUp = false;
                    FootDown?.Invoke(tip with { Y = foot.WantedGround });
                }
            }
            else if ((++_turn % Pause) == 0)
            {
                // A little ahead, or it would go through the edge of the next stair.
                LookDown(foot, tip + (Transform.Forward * (0.1f * scale)));
            }
        }

        float share = GetShare(frame, foot.WantedGround > foot.Ground ? 0.04f : 0.07f);
        foot.Ground += (foot.WantedGround - foot.Ground) * share;
        foot.Slope = Vector3.Lerp(foot.Slope, foot.WantedSlope, share);
    }

    /// <summary>Where there is nothing to stand on, the body's own level counts.</summary>
    private Transform? LookDown(HeldFoot foot, Vector3 tip)
    {
        float level = Transform.Position.Y;
        (foot.WantedGround, foot.WantedSlope) = (level, Vector3.UnitY);
        Vector3 from = tip with { Y = level + Reach };
        if (!Physics.RayCast(from, -Vector3.UnitY, Reach * 2f, out CastHit hit, _ground, TriggerRule.Ignore)
            || hit.Normal.Y < 0.5f)
        {
            return null;
        }

        (foot.WantedGround, foot.WantedSlope) = (hit.Point.Y, hit.Normal);
        return hit.Entity.Transform;
    }

    /// <summary>Between its feet, but no higher than each leg can reach. On four legs, the trunk lies along the slope.</summary>
    private void PlaceBody(float share)
    {
        float sum = 0f, highest = float.MaxValue, own = Transform.Position.Y;
        Vector3 front = default, hind = default;
        foreach (HeldFoot foot in _found)
        {
            sum += foot.Ground;
            highest = MathF.Min(highest, own + GetSlack(foot));
            float ahead = Vector3.Dot(foot.ClipTip - Transform.Position, Transform.Forward);
            ref Vector3 side = ref ahead > 0f ? ref front : ref hind;
            side += new Vector3(foot.Ground, ahead, 1f);
        }

        Transform root = _root!;
        float wanted = sum / _found.Length;
        if (_leans && front.Z > 0f && hind.Z > 0f)
        {
            (front, hind) = (front / front.Z, hind / hind.Z);
            wanted = float.Lerp(hind.X, front.X, -hind.Y / (front.Y - hind.Y));
            _lean += (MathF.Atan2(front.X - hind.X, front.Y - hind.Y) - _lean) * share;
            root.Rotation = Quaternion.CreateFromAxisAngle(Transform.Right, -_lean) * root.Rotation;
        }
        else
        {
            wanted = MathF.Min(wanted, highest);
        }

        _level += (wanted - _level) * share;
        root.Position += new Vector3(0f, _level - own, 0f);
    }

    /// <summary>How much higher the hips could be with this foot on its ground.</summary>
    private float GetSlack(HeldFoot foot)
    {
        Vector3 top = foot.Tip.Parent!.Parent!.Parent!.Position, end = GetEnd(foot);
        float length = foot.LegLength * Transform.Scale.Y * 0.995f, aside = ((end - top) with { Y = 0f }).Length();
        return end.Y - top.Y + MathF.Sqrt(MathF.Max(0f, (length * length) - (aside * aside)));
    }

    private Vector3 GetEnd(HeldFoot foot)
    {
        Quaternion slope = Angles.Arc(Vector3.UnitY, Vector3.Normalize(foot.Slope));
        float lift = foot.Step * MathF.Min(foot.Shift.Length() * 0.6f, 0.06f);
        Vector3 tip = foot.ClipTip + foot.Shift + new Vector3(0f, foot.Ground - Transform.Position.Y + lift, 0f);
        return tip + Vector3.Transform(foot.ClipEnd - foot.ClipTip, slope);
    }

    private void PlaceLeg(HeldFoot foot)
    {
        Transform end = foot.Tip.Parent!;
        end.Rotation = Angles.Arc(Vector3.UnitY, Vector3.Normalize(foot.Slope)) * end.Rotation;
        LimbSolver.Reach(end, GetEnd(foot), 1f);
    }
}
