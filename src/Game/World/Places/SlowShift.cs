using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// As long as this is on, something else stands in another place. It goes there slowly when the world switches this on, and is
/// there from the start when the level begins like that.
/// </summary>
public sealed class SlowShift : Component
{
    [Authored] private Transform what = null!;

    /// <summary>How far it goes, in its parent's space.</summary>
    [Authored] private Vector3 way;

    /// <summary>How far it turns meanwhile about its own axes, in degrees, also several times round.</summary>
    [Authored] private Vector3 turn;
    [Authored] private float seconds = 10f;

    private Vector3 home;
    private Quaternion homeRotation;
    private double begin = double.MinValue;
    private bool isThere;

    protected override void OnCreated() => (home, homeRotation) = (what.LocalPosition, what.LocalRotation);

    protected override void OnEnabled()
    {
        isThere = begin == double.MinValue;
        begin = Time.Now;
        Place(isThere ? 1f : 0f);
    }

    protected override void OnDisabled()
    {
        if (what != null)
        {
            Place(0f);
        }
    }

    protected override void OnFrame()
    {
        if (!isThere)
        {
            float share = Math.Clamp((float)(Time.Now - begin) / seconds, 0f, 1f);
            isThere = share >= 1f;
            Place(share * share * (3f - (2f * share)));
        }
    }

    private void Place(float share)
    {
        Vector3 angle = turn * (share * MathF.PI / 180f);
        what.LocalPosition = home + (way * share);
        what.LocalRotation = homeRotation * Quaternion.CreateFromYawPitchRoll(angle.Y, angle.X, angle.Z);
    }
}
