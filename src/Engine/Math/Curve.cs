/*
 * Evaluates a curve from keys that each hold a value and a slope on either side. The constructor
 * sorts them by time, and Evaluate needs that order to find the piece around a time. Linear,
 * EaseInOut and ReadContent differ only in the slopes they give the keys.
 */
using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>
/// A value over time, cubic between its keys; outside them the first and the last value are held. Immutable, so copies share it.
/// In content: <c>[[0, 0], [1, 5]]</c> for straight pieces, or <c>[time, value, slope in, slope out]</c>.
/// </summary>
public sealed class Curve : IContentValue
{
    private readonly CurveKey[] _keys;

    public Curve(params CurveKey[] keys)
    {
        // Keeps and sorts the given array itself, so the caller must not change it later.
        _keys = keys;
        Array.Sort(_keys, (a, b) => a.Time.CompareTo(b.Time));
    }

    public IReadOnlyList<CurveKey> Keys => _keys;

    public static Curve Constant(float value) => new(new CurveKey(0f, value, 0f, 0f));

    public static Curve Linear(float fromTime, float fromValue, float toTime, float toValue)
    {
        float slope = toTime == fromTime ? 0f : (toValue - fromValue) / (toTime - fromTime);
        return new Curve(new CurveKey(fromTime, fromValue, slope, slope), new CurveKey(toTime, toValue, slope, slope));
    }

    public static Curve EaseInOut(float fromTime, float fromValue, float toTime, float toValue)
    {
        // Slopes of 0 make the value start and stop gently: a quarter of the way in time, it has
        // covered about 0.16 of the change.
        return new Curve(new CurveKey(fromTime, fromValue, 0f, 0f), new CurveKey(toTime, toValue, 0f, 0f));
    }

    public static object ReadContent(ContentReader reader, Type type)
    {
        List<float[]> rows = reader.ReadRows(2, 4);
        var keys = new CurveKey[rows.Count];
        for (int i = 0; i < keys.Length; i++)
        {
            float[] row = rows[i];
            // Missing slopes come from the neighbouring rows as written, before the constructor
            // sorts, so straight pieces need rows in order of time. A third number alone serves
            // both sides.
            float slopeIn = row.Length > 2 ? row[2] : Slope(rows, i - 1, i);
            float slopeOut = row.Length > 3 ? row[3] : row.Length > 2 ? row[2] : Slope(rows, i, i + 1);
            keys[i] = new CurveKey(row[0], row[1], slopeIn, slopeOut);
        }

        return new Curve(keys);
    }

    public float Evaluate(float time)
    {
        CurveKey[] keys = _keys;
        if (keys.Length == 0)
        {
            return 0f;
        }

        // Written as a negation so that a NaN time also ends here, with the first value.
        if (!(time > keys[0].Time))
        {
            return keys[0].Value;
        }

        if (time >= keys[^1].Time)
        {
            return keys[^1].Value;
        }

        int right = 1;
        // Ends at the latest on the last key, which lies behind the time. Passing keys equal to
        // the time keeps the piece's length above 0, even where two keys share a time.
        while (keys[right].Time <= time)
        {
            right++;
        }

        ref readonly CurveKey a = ref keys[right - 1];
        ref readonly CurveKey b = ref keys[right];
        float length = b.Time - a.Time;
        // An infinite slope makes a step: the left value holds until the next key, where the
        // formula would yield no usable number.
        if (float.IsInfinity(a.SlopeOut) || float.IsInfinity(b.SlopeIn))
        {
            return a.Value;
        }

        float t = (time - a.Time) / length;
        float t2 = t * t;
        float t3 = t2 * t;
        // Slopes are per unit of time but t runs from 0 to 1, hence the factor length. From 0 to 5
        // over one unit with both slopes 5, t = 0.25 gives 1.25, a straight line.
        return (((2f * t3) - (3f * t2) + 1f) * a.Value)
            + ((t3 - (2f * t2) + t) * a.SlopeOut * length)
            + (((-2f * t3) + (3f * t2)) * b.Value)
            + ((t3 - t2) * b.SlopeIn * length);
    }

    private static float Slope(List<float[]> rows, int from, int to)
    {
        // The outer sides of the first and last rows get 0, which Evaluate doesn't use, as it
        // holds the end values there.
        if (from < 0 || to >= rows.Count || rows[to][0] == rows[from][0])
        {
            return 0f;
        }

        return (rows[to][1] - rows[from][1]) / (rows[to][0] - rows[from][0]);
    }
}
