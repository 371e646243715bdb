/*
 * Gives components one static place for small value helpers. Shuffling, picking and the cursor are
 * handled right here, through Chance and Input. The sound, number and vector calls hand their
 * arguments on unchanged to zt_AudioUtility, zt_MathUtility and zt_3DUtility, so a change in how
 * those work belongs there, while the defaults of their optional parameters are set here.
 */
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Chance, numbers, sounds and the cursor, under the one name that the framework's components use.</summary>
public static partial class zt_Utility
{
    /// <summary>A locked cursor is also hidden.</summary>
    public static bool LockCursor
    {
        get => Input.IsCursorCaptured;
        set => Input.IsCursorCaptured = value;
    }

    /// <summary>Shuffles in place.</summary>
    public static void RandomizeList<T>(IList<T> list)
    {
        for (int i = 0; i < list.Count; i++)
        {
            // Draws from the places not yet settled, i included, so an element may stay where it
            // is. With 4 elements and i = 1, Below(3) puts j between 1 and 3; at the last i,
            // Below(1) leaves the element in place.
            int j = i + Chance.Below(list.Count - i);
            (list[i], list[j]) = (list[j], list[i]);
        }
    }

    /// <summary>Any element, or none of an empty list.</summary>
    public static T? RandomObject<T>(IReadOnlyList<T> list) => list.Count > 0 ? list[Chance.Below(list.Count)] : default;

    public static void PlayRandomSound(AudioSource? audioSource, IReadOnlyList<AudioClip?>? sounds)
    {
        zt_AudioUtility.PlayRandomSound(audioSource, sounds);
    }

    public static void PlayRandomSound(AudioSource? audioSource, IReadOnlyList<AudioClip?>? sounds, Vector2 pitchRange)
    {
        zt_AudioUtility.PlayRandomSound(audioSource, sounds, pitchRange);
    }

    public static float NaNSafeFloat(float value, float prevValue = 0f) => zt_MathUtility.NaNSafeFloat(value, prevValue);

    public static Vector2 NaNSafeVector2(Vector2 vector, Vector2 prevVector = default)
    {
        return zt_MathUtility.NaNSafeVector2(vector, prevVector);
    }

    public static Vector3 NaNSafeVector3(Vector3 vector, Vector3 prevVector = default)
    {
        return zt_MathUtility.NaNSafeVector3(vector, prevVector);
    }

    /// <summary>
    /// The default passed on is (0, 0, 0, 0), which isn't Quaternion.Identity.
    /// </summary>
    public static Quaternion NaNSafeQuaternion(Quaternion quaternion, Quaternion prevQuaternion = default)
    {
        return zt_MathUtility.NaNSafeQuaternion(quaternion, prevQuaternion);
    }

    public static Vector3 SnapToZero(Vector3 value, float epsilon = 0.0001f) => zt_MathUtility.SnapToZero(value, epsilon);

    public static float SnapToZero(float value, float epsilon = 0.0001f) => zt_MathUtility.SnapToZero(value, epsilon);

    public static float ReduceDecimals(float value, float factor = 1000f) => zt_MathUtility.ReduceDecimals(value, factor);

    public static Vector3 HorizontalVector(Vector3 value) => zt_3DUtility.HorizontalVector(value);
}
