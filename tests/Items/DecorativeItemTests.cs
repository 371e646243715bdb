/*
 * Tests that a request for its own name makes a DecorativeItem grow to its scale, and any other
 * name shrinks it away.
 */
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class DecorativeItemTests
{
    [Fact]
    public void It_grows_when_it_is_asked_for_and_goes_when_another_is()
    {
        using var test = new TestWorld();
        using var content = new TestContent();
        content.Write("Mug.object", """{ scale: 2, components: [ { $type: "DecorativeItem", itemName: "Mug" } ] }""");
        Entity mug = Assets.Load<Entity>("Mug")!.Copy();
        DecorativeItem item = mug.Get<DecorativeItem>()!;
        Assert.False(mug.IsActive);

        item.OnActivationRequest("Mug");
        test.Run(15);
        // Asked for again when full grown, it must not start over from small.
        item.OnActivationRequest("Mug");
        Assert.Equal((true, new Vector3(2f)), (mug.IsActive, mug.Transform.LocalScale));

        item.OnActivationRequest("Pipe");
        test.Run(5);
        // Five frames catch it halfway, smaller but still active, so the next request has to turn
        // it back.
        Assert.True(mug.IsActive && mug.Transform.LocalScale.X < 2f);
        item.OnActivationRequest("Mug");
        test.Run(15);
        Assert.True(mug.IsActive);
        item.OnActivationRequest("");
        test.Run(15);
        Assert.False(mug.IsActive);
    }
}
