using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Shows the way that the agent above it is going, by the streak beside it.</summary>
public sealed class PathDrawer : Component
{
    /// <summary>Stands at the way's end until that is near, and the line keeps off it.</summary>
    [Authored] private Entity? cross;

    /// <summary>Metres above the ground.</summary>
    [Authored] private float upShift = 3f;

    /// <summary>Metres.</summary>
    private const float NearEnd = 1f;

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
        var lift = new Vector3(0f, upShift, 0f);
        if (cross != null && count > 0)
        {
            cross.Transform.SetPose(corners[count - 1] + lift, Quaternion.Identity);
        }

        count = KeepOffEnd(count);
        if (line.Points.Length != count)
        {
            line.Points = new Vector3[count];
        }

        for (int i = 0; i < count; i++)
        {
            line.Points[i] = corners[i] + lift;
        }
    }

    /// <summary>Takes the last metre off the way, and gives the number of corners that are left.</summary>
    private int KeepOffEnd(int count)
    {
        float last = count < 2 ? 0f : Vector3.Distance(corners[count - 2], corners[count - 1]);
        if (last <= NearEnd)
        {
            return Math.Max(0, count - 1);
        }

        corners[count - 1] = Vector3.Lerp(corners[count - 1], corners[count - 2], NearEnd / last);
        return count;
    }
}
