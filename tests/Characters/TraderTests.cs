/*
 * Tests a trader's filter, restocking, saving and talk, and the prices of the traders among the
 * character templates. The bag fixture brings the world and the items, and the constructor stops
 * the clock, so that game time moves when a test adds hours. Visit adds them, runs the world and
 * calls UpdateItems before it reads goods and money.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>With whom a trader deals, in what, and how goods and money come back to him.</summary>
public sealed class TraderTests : IDisposable
{
    private readonly BagFixture _bag = new();

    // A trader may come before the clock of his level.
    private readonly NPC _ida = Assets.Load<Entity>("Characters/Ida")!.Copy().Get<NPC>()!;
    private readonly TimeCounter _clock = new Entity("Clock").Add<TimeCounter>();

    public TraderTests()
    {
        _clock.TimeSpeed = 0f;
        _bag.Test.Run(80);
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("raider_gun", false)]
    [InlineData("ember", false)]
    [InlineData(DefaultTags.QuestItemTag, false)]
    public void He_buys_what_his_filter_lets_through(string tag, bool isBought)
    {
        BaseItem knife = BagFixture.Make("HuntingKnife");
        knife.Meta.Tags.Add(tag);
        Assert.Equal(isBought, _ida.WouldBuyItem(knife));
    }

    [Fact]
    public void New_goods_and_money_come_when_the_time_is_over_and_somebody_looks()
    {
        // Listed before the goods are cleared, as the measure for what must come back.
        string stock = BagFixture.List(_ida.Items);
        _ida.Items.Clear();
        _ida.Money = 0f;
        // Hours add up over the visits: after 17 nothing has come, after 18.1 goods and money are
        // there, so the time runs out in between.
        Assert.Equal(("", 0f), Visit(hours: 17));
        (string goods, float money) = Visit(hours: 1.1);
        Assert.Equal(stock, goods);
        Assert.InRange(money, 150f, 350f);
        Assert.Equal(money, MathF.Truncate(money));
    }

    [Fact]
    public void What_is_due_when_the_game_is_saved_comes_after_the_load()
    {
        _ida.Money = 7f;
        // 19 hours are past the time for new goods, but UpdateItems isn't called before the save.
        // The copy must learn from the save that they are due, or it would keep the 7.
        _clock.AddTimeAmount(19.0 * TimeCounter.SecondsInHour);
        _bag.Test.Run(110, 0.1f);
        EventManager.Instance.SaveGame();
        Objects.DestroyNow(_ida.Entity);
        NPC again = Assets.Load<Entity>("Characters/Ida")!.Copy().Get<NPC>()!;
        _bag.Test.Run(110, 0.1f);
        again.UpdateItems();
        Assert.InRange(again.Money, 150f, 350f);
    }

    /// <summary>Whoever haggles as well as anybody can still loses by it, and raiders' guns are worth nothing to anybody.</summary>
    [Fact]
    public void Nobody_gets_rich_by_buying_and_selling()
    {
        const int BestLevel = 5;
        float haggled = Assets.Load<Entity>("Player/Needs")!.Get<StatStateHolder>()!.Perks.charisma[BestLevel];
        BaseItem taken = BagFixture.Make("Carbine");
        taken.Meta.AddTag("raider_gun");
        foreach (string path in Assets.ListPaths("Characters", Assets.TemplateExtension))
        {
            // Templates without an NPC or with a null Id pass. For the others, markup times the
            // best haggler's factor must stay above 1.05: with a factor of 0.5, say, a markup of 2
            // gives 1 and fails.
            NPC? trader = Assets.Load<Entity>(path)!.Get<NPC>();
            Assert.True(trader is null or { Id: null } || (trader.Markup * haggled > 1.05f && !trader.WouldBuyItem(taken)), path);
        }
    }

    [Fact]
    public void A_drawn_weapon_is_refused()
    {
        BagFixture.Wear(BagFixture.Carry("ServicePistol"));
        _bag.Test.Run(80);
        // Makes sure that the weapon is out by now, or the refusal below would prove nothing.
        Assert.False(Player.Instance!.UsedWeapon!.InHideState);
        _ida.OnUse(Player.Instance);
        Assert.False(EventManager.Instance.IsInputFreezed);

        // With force the drawn weapon doesn't matter. Destroying the trader in the middle of the
        // talk must give back input and normal time.
        _ida.OnUse(Player.Instance, force: true);
        Assert.True(EventManager.Instance.IsInputFreezed && _ida.RuntimeStateMachine != null);
        Objects.DestroyNow(_ida.Entity);
        Assert.Equal((1f, false), (Time.Scale, EventManager.Instance.IsInputFreezed));
    }

    [Fact]
    public void Who_was_refused_has_lowered_his_weapon_when_he_asks_again()
    {
        BagFixture.Wear(BagFixture.Carry("ServicePistol"));
        _bag.Test.Run(80);
        _ida.OnUse(Player.Instance!);
        // The refusal itself makes the player lower his weapon, and this run leaves time for it,
        // so the second request needs no force.
        _bag.Test.Run(80);
        _ida.OnUse(Player.Instance!);
        Assert.True(EventManager.Instance.IsInputFreezed);
    }

    [Fact]
    public void What_he_has_is_saved_and_he_is_known_by_his_id()
    {
        Assert.Same(_ida, NPC.GetNPC("Ida"));
        _ida.Money = 12f;
        _ida.Markup = 2f;
        EventManager.Instance.SaveGame();
        NPC other = Assets.Load<Entity>("Characters/Ida")!.Copy().Get<NPC>()!;
        // The second copy is reported once as a duplicate, yet still reads money and markup from
        // the save.
        Assert.Equal("The character with id Ida already exists", Assert.Single(_bag.Test.TakeErrors()));
        Assert.Equal((12f, 2f), (other.Money, other.Markup));

        // The first copy keeps the id: destroying the second must not remove it, destroying the
        // first must.
        Objects.DestroyNow(other.Entity);
        Assert.Same(_ida, NPC.GetNPC("Ida"));
        Objects.DestroyNow(_ida.Entity);
        Assert.Null(NPC.GetNPC("Ida"));
    }

    public void Dispose() => _bag.Dispose();

    private (string Goods, float Money) Visit(double hours)
    {
        _clock.AddTimeAmount(hours * TimeCounter.SecondsInHour);
        _bag.Test.Run(110, 0.1f);
        _ida.UpdateItems();
        return (BagFixture.List(_ida.Items), _ida.Money);
    }
}
