using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Shows the way that the agent above it is going, by the streak beside it. A picture along it keeps its size and lies still on
/// the ground, while the agent walks over it.
/// </summary>
public sealed class PathDrawer : Component
{
    /// <summary>Stands at the way's end until that is near, and the line keeps off it.</summary>
    [Authored] private Entity? cross;

    /// <summary>Metres above the ground.</summary>
    [Authored] private float upShift = 3f;

    /// <summary>Pictures a metre.</summary>
    [Authored] private float tilingScale = 0.2f;

    /// <summary>Metres.</summary>
    private const float NearEnd = 1f;

    private readonly Vector3[] corners = new Vector3[300];
    private Streak line = null!;
    private NavigationAgent agent = null!;

    protected override void OnStarted()
    {
        line = Entity.Get<Streak>()!;
        if (line.Material != null)
        {
            line.Material = Objects.CopyAsset(line.Material!);
        }

        agent = Entity.GetInParents<NavigationAgent>()!;
        Entity.World.GetSystem<Drawing>().WarmUp(Entity);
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

        float length = 0f;
        for (int i = 0; i < count; i++)
        {
            line.Points[i] = corners[i] + lift;
            length += i == 0 ? 0f : Vector3.Distance(corners[i - 1], corners[i]);
        }

        if (line.Material != null)
        {
            // Counted from its end, which doesn't move.
            line.Material!.SetTiling(Material.MainTexture, new Vector2(length * tilingScale, 1f));
            line.Material.SetOffset(Material.MainTexture, new Vector2(-length * tilingScale, 0f));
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
