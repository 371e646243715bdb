using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public class LightConeTests
{
    [Theory]
    [InlineData(0f, 5f, 0.1f, true)] // in the middle of the beam
    [InlineData(5.5f, 5f, 0.6f, true)] // its edge hangs into the beam
    [InlineData(6.5f, 5f, 0.6f, false)] // beside it
    [InlineData(0f, 10.5f, 1f, true)] // at the end
    [InlineData(0f, 11.5f, 1f, false)] // beyond
    [InlineData(0f, -0.5f, 1f, true)] // round the lamp itself
    [InlineData(0f, -3f, 1f, false)] // behind it
    public void A_beam_reaches_whatever_hangs_into_it(float aside, float ahead, float radius, bool isReached)
    {
        float edge = float.Sqrt(0.5f);
        var cone = new LightCone(new Vector3(1f, 2f, 3f), Vector3.UnitZ, 10f, edge, edge);
        Assert.Equal(isReached, cone.Reaches(new Vector4(1f, 2f + aside, 3f + ahead, radius)));
    }
}
