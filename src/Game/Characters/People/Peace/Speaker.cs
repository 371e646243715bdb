using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// Two who talk look at each other: he turns to the player, speaks with mouth and hands, and the player's view goes to him, so
/// that he stands beside the window with the words. All of it while the game stands still.
/// </summary>
internal sealed class Speaker
{
    /// <summary>Where his face is seen: from the middle to the left edge and to the upper one.</summary>
    private static readonly Vector2 s_place = new(0.46f, 0.12f);

    private readonly Player _player;
    private readonly Transform _body;
    private readonly Animator? _animator;
    private readonly PersonFace? _face;

    /// <summary>The collider that the player has used. Without a face its middle is looked at.</summary>
    private readonly Collider? _shape;

    /// <summary>He sits, works at a machine, or goes on four legs: only his head turns.</summary>
    private readonly bool _hasPlace;
    private readonly AnimationScript? _script;
    private readonly int _talkLayer = -1;
    private readonly Vector2 _formerView;

    /// <summary>The least distance of the player's eyes; if he stands nearer, they draw back.</summary>
    private readonly Vector3 _distance;
    private float _gestures;

    public Speaker(Entity person, Player player)
    {
        _player = player;
        _formerView = player.FPCamera.Angle;
        AnimationScript? script = person.Get<AnimationScript>();
        Entity body = script == null ? person : script.animator.Entity;
        AnimalAnimationController? beast = person.GetInParents<AnimalAnimationController>();
        _hasPlace = beast != null || (script != null ? script.IsSeated : person.Get<Pastime>() is { HasPlace: true });
        _script = script;
        if (script != null)
        {
            script.Halt();
        }

        _animator = beast != null ? beast.Halt() : body.GetInParents<Animator>();
        _face = body.GetInParents<PersonFace>();
        _body = _animator == null ? person.Transform : _animator.Transform;
        _shape = person.Get<Collider>();
        if (_animator != null)
        {
            _animator.UsesRealTime = true;

            // Nobody waves a broom about.
            bool hasTool = script != null && script.HasTool;
            _talkLayer = hasTool ? -1 : _animator.Controller!.layers.FindIndex(static layer => layer.name == "Talk");
        }

        _distance = FindDistance(player.FPCamera.Transform);
    }

    private Vector3 Eyes => _face != null ? _face.Eyes
        : _shape != null ? _shape.Bounds.Center : _body.Position + (Vector3.UnitY * 1.6f);

    /// <summary>Where his face is whichever way he turns. His eyes go round him, and past who stands close.</summary>
    private Vector3 Middle => _hasPlace ? Eyes : _body.Position with { Y = Eyes.Y };

    /// <param name="isTalking">He has something to say just now.</param>
    public void Update(bool isTalking)
    {
        const float Behind = 150f;
        FPCamera view = _player.FPCamera;
        float frame = Time.RealFrame;
        float share = MathF.Min(1f, frame * 5f);
        view.Transform.Position = Vector3.Lerp(view.Transform.Position, _distance, share);
        Vector3 way = view.Transform.Position - Middle;
        if (!_hasPlace)
        {
            Turn(way, frame);
        }

        Frame(view, -way, share);
        if (_face != null)
        {
            // His head mustn't begin to one side while he turns to the other.
            bool isBehind = !_hasPlace && Angles.Between(_body.Forward, way) > Behind;
            _face.Target = isBehind ? null : view.Transform.Position;
            _face.IsTalking = isTalking;
        }

        _gestures += ((isTalking ? 1f : 0f) - _gestures) * MathF.Min(1f, frame * 3f);
        Gesture(_gestures);
    }

    /// <param name="isLeaving">The player looks again where he looked before, as he is still there.</param>
    public void End(bool isLeaving)
    {
        if (isLeaving)
        {
            LookBack();
        }

        if (_face != null)
        {
            _face.Target = null;
            _face.IsTalking = false;
        }

        Gesture(0f);
        if (_animator != null)
        {
            _animator.UsesRealTime = false;
        }
    }

    private void Gesture(float weight)
    {
        if (_talkLayer >= 0)
        {
            _animator.IfExists()?.SetLayerWeight(_talkLayer, weight);
        }
    }

    /// <summary>Adds to what the player himself turns meanwhile.</summary>
    private void LookBack()
    {
        const float Seconds = 0.3f;
        FPCamera view = _player.FPCamera;
        var way = new Vector2(_formerView.X - view.Angle.X, Angles.Difference(view.Angle.Y, _formerView.Y));
        float done = 0f;
        Tweens.Change(view, () => 0f, share =>
        {
            // An answer may have taken him to another level, which says where he looks.
            if (!LevelChange.IsUnderWay)
            {
                view.SetRotation(view.Angle + (way * (share - done)), false);
            }

            done = share;
        }, 1f, Seconds);
    }

    private Vector3 FindDistance(Transform view)
    {
        const float Nearest = 1.1f;
        const float Head = 0.15f;
        Vector3 way = (view.Position - Middle) with { Y = 0f };
        float missing = Nearest - way.Length();
        if (missing <= 0f)
        {
            return view.Position;
        }

        Vector3 back = way.LengthSquared() < 1e-4f ? -_player.Transform.Forward : Vector3.Normalize(way);
        bool isHeld = Physics.RayCast(
            view.Position, back, missing + Head, out CastHit wall, zt_Layer.Mask.ExternalBlockers, TriggerRule.Ignore);
        return view.Position + (back * (isHeld ? MathF.Max(0f, wall.Distance - Head) : missing));
    }

    /// <summary>His feet follow by themselves.</summary>
    private void Turn(Vector3 way, float frame)
    {
        const float DegreesInSecond = 200f;
        float yaw = MathF.Atan2(way.X, way.Z) * Angles.ToDegrees;
        yaw = Angles.MoveTowards(_body.EulerAngles.Y, yaw, DegreesInSecond * frame);
        if (_script != null && _script.IsAtPlace)
        {
            _script.TurnAtPlace(yaw);
        }
        else
        {
            _body.EulerAngles = new Vector3(0f, yaw, 0f);
        }
    }

    private static void Frame(FPCamera view, Vector3 way, float share)
    {
        Camera camera = view.Camera;
        float half = MathF.Tan(camera.FieldOfView * 0.5f * Angles.ToRadians);
        float aside = MathF.Atan(s_place.X * half * camera.Aspect) * Angles.ToDegrees;
        float above = MathF.Atan(s_place.Y * half) * Angles.ToDegrees;
        float yaw = (MathF.Atan2(way.X, way.Z) * Angles.ToDegrees) + aside;
        float pitch = (-MathF.Asin(way.Y / way.Length()) * Angles.ToDegrees) + above;
        view.SetRotation(new Vector2(Angles.Lerp(view.Angle.X, pitch, share), Angles.Lerp(view.Angle.Y, yaw, share)), false);
        view.Transform.Rotation = Angles.ToRotation(view.Angle.X, view.Angle.Y, 0f);
    }
}
