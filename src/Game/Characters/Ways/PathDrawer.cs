using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Shows the way that the agent above it is going, by the streak beside it.</summary>
public sealed class PathDrawer : Component
{
    /// <summary>Stands at the way's end until that is near.</summary>
    [Authored] private Entity? cross;

    /// <summary>Metres above the ground.</summary>
    [Authored] private float upShift = 3f;

    private readonly Vector3[] corners = new Vector3[300];
    private Streak line = null!;
    private NavigationAgent agent = null!;

    protected override void OnStarted()
    {
        line = Entity.Get<Streak>()!;
        agent = Entity.GetInParents<NavigationAgent>()!;
    }

    protected override void OnLate()
    {
        const float NearEnd = 1f;
        line.ComponentEnabled = agent.HasPath;
        if (cross != null)
        {
            cross.SetActive(agent.HasPath && agent.RemainingDistance > NearEnd);
        }

        if (!agent.HasPath)
        {
            return;
        }

        int count = agent.GetCorners(corners);
        if (line.Points.Length != count)
        {
            line.Points = new Vector3[count];
        }

        for (int i = 0; i < count; i++)
        {
            line.Points[i] = corners[i] + new Vector3(0f, upShift, 0f);
        }

        if (cross != null && count > 0)
        {
            cross.Transform.SetPose(line.Points[^1], Quaternion.Identity);
        }
    }
}
