/*
 * Keeps the holes in a static list, oldest first. Add puts a hole at the end at full alpha, then
 * FadeAndRemove dims the front of the list and lets go of one entry at most. Alpha lives in each
 * hole's material, so that is where its age is read.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Holes with a renderer, by their age: with each new one the oldest fade a little, until they go.</summary>
public static class zt_DecalManager
{
    private static readonly List<Entity> m_Decals = new();
    private static float m_MaxDecals = 100f;
    private static float m_FadedDecals = 20f;

    /// <summary>How many holes there are at most, those that fade among them.</summary>
    public static float MaxDecals
    {
        get => m_MaxDecals;
        // Raised to FadedDecals if smaller, whereas the setter of FadedDecals refuses a value that
        // is too large. To lower both, set FadedDecals first; to raise both, MaxDecals.
        set => m_MaxDecals = value < m_FadedDecals ? m_FadedDecals : value;
    }

    public static float FadedDecals
    {
        get => m_FadedDecals;
        set
        {
            if (value > m_MaxDecals)
            {
                Log.Error("FadedDecals can't be larger than MaxDecals");
                return;
            }

            m_FadedDecals = value;
        }
    }

    /// <summary>Takes a hole with a renderer, new or used again.</summary>
    public static void Add(Entity decal)
    {
        // A hole used again would otherwise be listed twice and fade twice as fast.
        m_Decals.Remove(decal);
        SetAlpha(decal, 1f);
        m_Decals.Add(decal);
        FadeAndRemove();
    }

    public static void DebugOutput()
    {
        int full = 0;
        foreach (Entity decal in m_Decals)
        {
            // Entries destroyed elsewhere stay listed until they reach the front, and count as
            // faded.
            full += decal != null && GetAlpha(decal) >= 1f ? 1 : 0;
        }

        Log.Info($"Decal count: {m_Decals.Count}, Full: {full}, Faded: {m_Decals.Count - full}");
    }

    private static void FadeAndRemove()
    {
        float fadeAmount = 1f / m_FadedDecals;
        // With 100 and 20, fading starts at the 81st hole: each call takes 0.05 from all but the
        // newest 80, so a hole lasts about 20 more calls.
        for (int i = 0; i < m_Decals.Count - (m_MaxDecals - m_FadedDecals); i++)
        {
            if (m_Decals[i] != null)
            {
                SetAlpha(m_Decals[i], GetAlpha(m_Decals[i]) - fadeAmount);
            }
        }

        // There is a first entry, since Add has just put one in.
        Entity oldest = m_Decals[0];
        if (oldest == null)
        {
            m_Decals.RemoveAt(0);
        }
        else if (GetAlpha(oldest) <= 0f)
        {
            zt_Utility.Destroy(oldest);
            m_Decals.RemoveAt(0);
        }
    }

    private static float GetAlpha(Entity decal) => decal.Get<Renderer>()!.GetOwnMaterial().Color.A;

    private static void SetAlpha(Entity decal, float alpha)
    {
        Material material = decal.Get<Renderer>()!.GetOwnMaterial();
        material.Color = material.Color with { A = alpha };
    }
}
