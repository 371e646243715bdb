/*
 * Gives the sensor tests a noise whose volume they set directly.
 */
using System.Numerics;
using Emberwold.Sensors;

namespace Emberwold.Tests;

/// <summary>Is as loud everywhere.</summary>
public sealed class SteadyNoise : AudioSensorDataProvider
{
    public float volume;

    public override float GetVolume(Vector3 position) => volume;
}
