/*
 * Plays two places where adverts appear, the television that pays for one and the advert a level
 * shows unasked, in the shipped OffersYard scene. The constructor puts a private Service in place
 * of Adverts.Current before the scene loads, so the code under test talks to the fake. Service
 * records each placement and keeps the last callback, and a test decides with Answer how the
 * advert ended. Adverts.Current is static, so Dispose must hand the former one back.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Link;
using Xunit;

namespace Emberwold.Tests;

public sealed class AdvertTests : IDisposable
{
    private readonly ShippedWorld _test = new();
    /// <summary>
    /// Read by the field initialiser, thus before the constructor body replaces Adverts.Current.
    /// </summary>
    private readonly IAdverts _former = Adverts.Current;
    private readonly Service _service = new();

    public AdvertTests()
    {
        Adverts.Current = _service;
        _test.World.Scenes.Load("OffersYard");
        _test.Run(10);
    }

    [Fact]
    public void Only_an_advert_watched_to_its_end_pays_and_only_once()
    {
        Player player = Player.Instance!;
        AdsTV television = Objects.FindFirst<AdsTV>()!;
        int before = player.Money;
        television.OnUse(player);
        // After an advert that was skipped or failed the window must stay open, as the next round
        // clicks its button again.
        foreach (AdvertResult result in new[] { AdvertResult.Skipped, AdvertResult.Failed })
        {
            ModalWindow.Open!.YesButton.Click();
            _service.Answer(result);
            Assert.Equal((before, true), (player.Money, ModalWindow.Open != null));
        }

        ModalWindow.Open!.YesButton.Click();
        _service.Answer(AdvertResult.Finished);
        _test.Run(2);
        // Using the television a second time opens no window and adds nothing to the 300.
        television.OnUse(player);
        Assert.Equal((before + 300, true), (player.Money, ModalWindow.Open == null));
    }

    [Fact]
    public void A_level_shows_one_advert_a_little_after_there_is_one()
    {
        _test.Run(100, 0.1f);
        Assert.Empty(_service.Shown);
        _service.IsThere = true;
        // Twenty steps after an advert became available it still has to wait, however long the
        // level ran without one.
        _test.Run(20, 0.1f);
        Assert.Empty(_service.Shown);
        _test.Run(100, 0.1f);
        Assert.Equal(["Interstitial_Android"], _service.Shown);
    }

    public void Dispose()
    {
        Adverts.Current = _former;
        _test.Dispose();
    }

    private sealed class Service : IAdverts
    {
        private Action<AdvertResult>? _onResult;

        public List<string> Shown { get; } = new();

        public bool IsThere { get; set; }

        public bool IsShowing => false;

        public void Initialize(string gameId)
        {
        }

        public void Load(string placement)
        {
        }

        public bool IsReady(string? placement = null) => IsThere;

        public void Show(string placement, Action<AdvertResult>? onResult = null)
        {
            Shown.Add(placement);
            _onResult = onResult;
        }

        /// <summary>
        /// Needs a Show with a callback before it, else there is nothing to call.
        /// </summary>
        public void Answer(AdvertResult result) => _onResult!(result);
    }
}
