/*
 * Checks which layer numbers and collision pairs the shipped content yields, and that a table with
 * an unknown layer is refused.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class LayerTests : IDisposable
{
    [Theory]
    [InlineData("LocalPlayer", 30, "Debris", false)]
    [InlineData("Debris", 29, "Debris", false)]
    [InlineData("Ragdoll", 22, "RemotePlayer", false)]
    [InlineData("LocalPlayer", 30, "View field", true)]
    [InlineData("NPC collider", 11, "NPC collider trigger", true)]
    [InlineData("MovingPlatform", 28, "LocalPlayer", true)]
    public void The_project_names_its_layers_and_says_which_collide(string name, int number, string other, bool collide)
    {
        using var content = new ShippedContent();

        Assert.Equal(number, Layers.Find(name));
        // Asked in both orders, as the answer must not depend on which layer comes first.
        Assert.Equal(collide, Layers.Collide(Layers.Find(other), number));
        Assert.Equal(collide, Layers.Collide(number, Layers.Find(other)));
    }

    [Fact]
    public void A_pair_of_an_unknown_layer_is_refused()
    {
        using var content = new TestContent();
        // Only Air gets a number, so the pair names one layer that cannot be resolved.
        content.Write(LayerTable.ProjectPath + ".asset", "{ $type: \"LayerTable\", names: { \"3\": \"Air\" }, apart: [[\"Air\", \"Fire\"]] }");
        Assert.Contains("'Fire'", Assert.Throws<ContentException>(LayerTable.ApplyProject).Message);
    }

    /// <summary>
    /// The table is static and would otherwise reach the next test.
    /// </summary>
    public void Dispose() => Layers.Clear();
}
