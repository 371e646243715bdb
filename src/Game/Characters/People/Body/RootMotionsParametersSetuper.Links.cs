using System.Numerics;

namespace Emberwold;

/// <content>
/// Over a wall there are no ways: body and mind go straight to its other side, and the agent follows when they are there.
/// </content>
public sealed partial class RootMotionsParametersSetuper
{
    private bool IsOnLink(float seconds)
    {
        if (baseScript == null || !baseScript.animationScript.onLink)
        {
            return false;
        }

        (Vector3 place, Quaternion rotation) = baseScript.animationScript.AdvanceOnLink(seconds);
        Transform.SetPose(place, rotation);
        agent.Transform.SetPose(place, rotation);
        lead = default;
        return true;
    }
}
