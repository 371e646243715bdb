using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Emberwold.Vantrel;

namespace Emberwold;

internal static class TargetExtensions
{
    /// <summary>Whether he can be attacked: he is there, alive and not left alone by all. Who can't be hurt is no prey.</summary>
    public static bool IsValid([NotNullWhen(true)] this Target? target)
    {
        return target is not null && target.transform != null && target.targetScript != null && target.targetScript.IsLive
            && target.targetScript.targetPriority >= 0f
            && target.targetScript.healthScriptHolder.Get<IDamagable>() is { IsDead: false };
    }

    /// <summary>Where the target stands, on the ground.</summary>
    public static Vector3 GetPlace(this Target target) => target.targetScript.Transform.Position;
}
