/*
 * Walks the player into portals and into a place that asks before a journey, in a yard made for
 * it. Step sets him down and runs a few frames so that the touch is noticed, and the tests then
 * look at his position, the open window and whether input is frozen.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Link;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Ways that begin with a step into something.</summary>
public sealed class TravelTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    public TravelTests()
    {
        _test.World.Scenes.Load("TravelYard");
        _test.Run(60);
    }

    [Fact]
    public void Who_steps_into_a_ring_comes_out_of_the_other_one_unless_that_is_shut()
    {
        Portal ring = Objects.FindByName("Near ring")!.Get<Portal>()!;
        ring.Disable();
        Step(0f, 7f);
        Assert.InRange(Player.Instance!.Transform.Position.X, -1f, 1f);

        // He has to leave the ring before it is enabled, so that the next step is a fresh entry
        // and not a stay in it.
        Step(0f, 0f);
        ring.Enable();
        Step(0f, 7f);
        Vector3 place = Player.Instance.Transform.Position;
        Assert.InRange(place.X, 37f, 43f);
        // Arriving in the middle of the other ring could send him straight back, so he must stand
        // more than one unit from it.
        Assert.True(Vector2.Distance(new Vector2(place.X, place.Z), new Vector2(40f, 7f)) > 1f, $"He stands in the ring: {place}");
    }

    [Theory]
    [InlineData("No", false)]
    [InlineData("Yes", true)]
    [InlineData("Esc", false)]
    [InlineData("death", false)]
    public void A_question_comes_before_the_journey(string answer, bool isLeaving)
    {
        Step(4f, 4f);
        Assert.True(EventManager.Instance.IsInputFreezed);
        switch (answer)
        {
            case "Esc":
                UIManager.Instance!.CloseAndOpenOptions();
                break;
            case "death":
                UIManager.Instance!.FPPlayer.Dead.Start();
                break;
            default:
                ModalWindow.Open!.Entity.FindInChildren(answer)!.Get<Button>()!.Click();
                break;
        }

        // Loading is checked before another frame runs. After that frame the window must be gone
        // for each answer, while input stays frozen only for a journey.
        Assert.Equal(isLeaving, ApplicationManager.Instance!.IsLoading);
        _test.Run();
        Assert.Null(ModalWindow.Open);
        Assert.Equal(isLeaving, EventManager.Instance.IsInputFreezed);
    }

    public void Dispose()
    {
        // Whoever holds the input goes with the game.
        ApplicationManager.LeaveForMenu();
        _test.Run(3);
        _test.Dispose();
    }

    private void Step(float x, float z)
    {
        Player.Instance!.FPController.SetPosition(new Vector3(x, 0.05f, z));
        _test.Run(5);
    }
}
