/*
 * Lays out a bird's skeleton with open wings, in a crow's measures times the plan's scale. Make
 * adds the middle bones, then wing, feathers and leg for each side, a parent always before its
 * children. GetQuill is the one source for where a feather starts and points, and the mesh and the
 * closed wing use it too, so bones and feathers stay together.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The bones of birds. Each long feather has its own, so that a wing can close as a fan does.</summary>
internal static class BirdRig
{
    /// <summary>
    /// Must be at least two, because shares are taken over Quills - 1.
    /// </summary>
    public const int Quills = 5;

    public static Rig Make(BirdPlan plan)
    {
        var rig = new Rig();
        Add("root", null, 0f, 0f, 0f);
        Add("trunk", "root", 0f, 0.20f, 0f);
        Add("neck", "trunk", 0f, 0.225f, 0.07f);
        Add("head", "neck", 0f, 0.262f, 0.12f);
        Add("jaw", "head", 0f, 0.255f, 0.145f);
        Add("tail", "trunk", 0f, 0.195f, -0.13f);
        foreach ((string side, float x) in new[] { ("L", -1f), ("R", 1f) })
        {
            Add("wing" + side, "trunk", x * 0.045f, 0.228f, 0.05f);
            Add("elbow" + side, "wing" + side, x * (0.045f + (0.085f * plan.WingLength)), 0.228f, 0.05f);
            Add("hand" + side, "elbow" + side, x * (0.045f + (0.175f * plan.WingLength)), 0.228f, 0.05f);
            for (int i = 0; i < Quills; i++)
            {
                Vector3 root = GetQuill(plan, x, i).Root;
                // Goes past the local Add, since GetQuill has scaled the root already and would be
                // scaled twice.
                rig.Add($"quill{i}{side}", "hand" + side, root.X, root.Y, root.Z);
            }

            Add("thigh" + side, "trunk", x * 0.03f, 0.165f, -0.015f);
            Add("shin" + side, "thigh" + side, x * 0.034f, 0.115f, 0.015f);
            Add("foot" + side, "shin" + side, x * 0.034f, 0.012f, 0.005f);
        }

        return rig;

        void Add(string name, string? parent, float x, float y, float z)
        {
            rig.Add(name, parent, x * plan.Scale, y * plan.Scale, z * plan.Scale);
        }
    }

    /// <summary>Where a long feather begins, and its way from there.</summary>
    public static (Vector3 Root, Vector3 Along) GetQuill(BirdPlan plan, float x, int number)
    {
        // The share runs from 0 at the outermost feather to 1 at the innermost. Squaring it keeps
        // the outer ones long: the middle one is 0.251 long, not the 0.2175 of an even fall.
        float share = number / (Quills - 1f), length = float.Lerp(0.285f, 0.15f, share * share) * plan.Scale * plan.WingLength;
        (float sine, float cosine) = MathF.SinCos(float.Lerp(-4f, 74f, share) * Turn.Radians);
        // Each feather starts 0.002 higher than the last, so overlapping ones don't lie in the
        // same plane. The way turns from slightly forward, at -4 degrees, to nearly straight back,
        // at 74.
        var root = new Vector3(x * (0.045f + (0.168f * plan.WingLength)), 0.228f + (0.002f * number), 0.068f - (0.085f * share));
        return (root * plan.Scale, new Vector3(x * cosine, 0f, -sine) * length);
    }
}
