using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Decorations;

/// <summary>Falls over about its foot, with all that is on it, and stands up again.</summary>
public sealed class Toppling : Component
{
    /// <summary>Where it lies, seen from where it stands.</summary>
    [Authored] private Vector3 lyingPlace;

    /// <summary>Pitch, yaw and roll.</summary>
    [Authored] private Vector3 lyingAngles = new(-84f, 0f, 0f);

    /// <summary>Seconds.</summary>
    [Authored] private float fall = 0.3f;
    [Authored] private float rise = 0.7f;

    private Vector3 place;
    private Quaternion rotation;

    public void Fall()
    {
        Move(place + Vector3.Transform(lyingPlace, rotation), rotation * Angles.ToRotation(lyingAngles), fall);
    }

    public void GetUp() => Move(place, rotation, rise);

    protected override void OnCreated() => (place, rotation) = (Transform.LocalPosition, Transform.LocalRotation);

    protected override void OnDisabled() => Tweens.Kill(this);

    private void Move(Vector3 to, Quaternion turned, float seconds)
    {
        Tweens.Kill(this);
        (Vector3 from, Quaternion before) = (Transform.LocalPosition, Transform.LocalRotation);
        Tweens.Change(this, static () => 0f, share =>
        {
            Transform.LocalPosition = Vector3.Lerp(from, to, share);
            Transform.LocalRotation = Quaternion.Slerp(before, turned, share);
        }, 1f, seconds).With(Ease.Linear);
    }
}
