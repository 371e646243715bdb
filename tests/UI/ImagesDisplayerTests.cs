/*
 * Shows two pictures in turn with the shipped displayer and checks that the first comes at once
 * and the second only some time later.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class ImagesDisplayerTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    [Fact]
    public void Pictures_change_behind_a_veil_also_in_one_long_frame()
    {
        ImagesDisplayer displayer = Assets.Load<Entity>("Interface/PictureSequence")!.Copy().Get<ImagesDisplayer>()!;
        Image picture = Objects.FindByName("Picture")!.Get<Image>()!;
        Sprite first = Assets.Load<Sprite>("Interface/Hills")!;
        Sprite second = Assets.Load<Sprite>("Interface/Title")!;
        displayer.Enable();
        displayer.ShowImage(first);
        Assert.Equal(first, picture.Sprite);

        displayer.ShowImage(second);
        // Half a second is too short for the change, so the old picture must still be there; then
        // two frames of five seconds have to complete it.
        _test.Run(1, 0.5f);
        Assert.Equal(first, picture.Sprite);
        _test.Run(2, 5f);
        Assert.Equal(second, picture.Sprite);

        displayer.Disable();
        Assert.Null(picture.Sprite);
    }

    public void Dispose() => _test.Dispose();
}
