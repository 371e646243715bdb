using System;
using System.Numerics;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Whoever takes toll at the quarry's ramp lets those pass who pay, and nobody else.</summary>
public sealed class KonradTests : IDisposable
{
    private readonly PlayedGame _game = new();

    [Theory]
    [InlineData("One tin.|I'm off.", false)]
    [InlineData("I don't pay.", true)]
    public void Who_pays_walks_past(string answers, bool isFought)
    {
        _game.Begin();
        _game.Travel("Quarry");
        PlayedGame.Give("StewTin");
        BaseScript konrad = NPC.GetNPC("Konrad")!.Entity.GetInParents<BaseScript>(includeInactive: true)!;
        Vector3 place = konrad.Transform.Position;
        _game.Put(place + new Vector3(0.7f, 0.2f, -1.8f), place);
        _game.TalkTo("Konrad", answers.Split('|'));
        _game.Run(2f);
        _game.Put(place + new Vector3(1.5f, 0.3f, 3f), place);
        _game.Run(4f);
        Assert.Equal(isFought, konrad.engaging);

        EnablableObject.SetObjectState("konrad", false);
        _game.Run(0.2f);
        Assert.False(konrad.animationScript.myAIBodyTransform.Entity.IsActive);
    }

    public void Dispose() => _game.Dispose();
}
