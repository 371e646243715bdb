/*
 * Checks how settings are shared, announced and stored. GetSetting hands out one object per name,
 * subscribers hear of assignments through it, and Restart drops the controller so that the next
 * request has to read the file again. Errors are collected by the test world and taken from there.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Runtime.CompilerServices;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class SettingsTests : IDisposable
{
    private readonly TestSaves _saves = new();
    private readonly TestWorld _test = new();

    private static string SettingsFile => PlayerSaveManager.SettingsPath + ".jss.enc";

    [Fact]
    public void A_setting_is_announced_at_every_assignment_and_kept()
    {
        Setting<float> difficulty = SettingsController.Instance.GetSetting("difficulty", 0.65f);
        // The default counts only for the first request; later ones get the same object, whatever
        // default they bring.
        Assert.Same(difficulty, SettingsController.Instance.GetSetting("difficulty", 1f));

        var seen = new List<float>();
        // Subscribing reports the present value at once, hence the leading 0.65. The second 2
        // shows that equal values are announced too; 3 comes after the handle is disposed and
        // isn't heard.
        IDisposable handle = difficulty.SubscribeAndUpdate(seen.Add);
        difficulty.Value = 2f;
        difficulty.Value = 2f;
        handle.Dispose();
        handle.Dispose();
        difficulty.Value = 3f;
        Assert.Equal([0.65f, 2f, 2f], seen);

        // Nothing was saved by hand, so the assignment itself must have brought the 3 into the
        // file.
        Restart();
        Assert.Equal(3f, SettingsController.Instance.GetSetting("difficulty", 1f).Value);
    }

    [Fact]
    public void A_subscriber_that_fails_or_is_gone_keeps_nobody_from_hearing()
    {
        Setting<bool> setting = SettingsController.Instance.GetSetting("aim", false);
        Light light = new Entity("Lamp").Add<Light>();
        // It throws already on subscribing, and that must not reach the caller. Both the failing
        // and the destroyed subscriber stand before the last one, which must be called all the
        // same.
        setting.SubscribeAndUpdate(_ => throw new InvalidOperationException("broken"));
        setting.SubscribeAndUpdate(light.Entity.SetActive);
        bool heard = false;
        setting.SubscribeAndUpdate(value => heard = value);
        Objects.DestroyNow(light.Entity);
        setting.Value = true;

        Assert.True(heard);
        Assert.All(_test.TakeErrors(), error => Assert.StartsWith("Error while notifying about setting change", error));
    }

    /// <summary>Or every player of the past would stay in memory, with all that hangs on him.</summary>
    [Fact]
    public void A_subscriber_that_is_gone_is_forgotten_when_the_next_one_comes()
    {
        Setting<bool> setting = SettingsController.Instance.GetSetting("aim", false);
        // The order matters: the world runs to let go of the destroyed entity, the new
        // subscription clears out the old one, and only then can the collector take it.
        WeakReference gone = SubscribeAndGo(setting);
        _test.Run(2);
        setting.SubscribeAndUpdate(_ => { });
        GC.Collect();
        Assert.False(gone.IsAlive);
    }

    [Fact]
    public void Who_asks_for_the_wrong_type_takes_nothing_from_the_others()
    {
        Setting<float> difficulty = SettingsController.Instance.GetSetting("difficulty", 0.3f);
        // The wrong type gets its own default and one error, while the stored float setting keeps
        // its object.
        Assert.True(SettingsController.Instance.GetSetting("difficulty", true).Value);
        Assert.Single(_test.TakeErrors());
        Assert.Same(difficulty, SettingsController.Instance.GetSetting("difficulty", 0.7f));
    }

    [Theory]
    [InlineData("{", true)]
    [InlineData("5", false)]
    [InlineData("""{"$type":"Window"}""", true)]
    [InlineData("""{"$type":"Dictionary[string,object]","resolution":null}""", false)]
    [InlineData("""{"$type":"Dictionary[string,object]","resolution":{"$type":"Setting[bool]","settingValue":true}}""", false)]
    [InlineData("""{"$type":"Dictionary[string,object]","resolution":{"$type":"Setting[float]","settingValue":"NaN"}}""", false)]
    public void A_settings_file_that_cannot_be_used_gives_way_to_defaults(string stored, bool isLogged)
    {
        // Doubled braces mark the inserted text. With "{" the file ends in "Settings":{} and lacks
        // its last brace, so it can't be parsed at all; the other cases parse, but hold something
        // of no use.
        File.WriteAllText(SettingsFile, $$"""{"$type":"Dictionary[string,object]","Settings":{{stored}}}""");
        Restart();
        Setting<float> resolution = SettingsController.Instance.GetSetting("resolution", 0.35f);
        Assert.Equal((0.35f, isLogged), (resolution.Value, _test.TakeErrors().Count > 0));

        // A bad file must not stop later saving: the new value has to survive another restart.
        resolution.Value = 0.5f;
        Restart();
        Assert.Equal(0.5f, SettingsController.Instance.GetSetting("resolution", 0.35f).Value);
    }

    public void Dispose()
    {
        _test.Dispose();
        _saves.Dispose();
    }

    /// <summary>
    /// Kept out of line so that no local of the calling test holds the entity; otherwise the
    /// collector could not take it.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference SubscribeAndGo(Setting<bool> setting)
    {
        Entity entity = new("Lamp");
        setting.SubscribeAndUpdate(entity.SetActive);
        Objects.DestroyNow(entity);
        return new WeakReference(entity);
    }

    /// <summary>As if the program had been started anew.</summary>
    private static void Restart()
    {
        // The old controller must go first, or Instance could still answer with the values in
        // memory.
        Objects.DestroyNow(SettingsController.Instance.Entity);
        TestSaves.Restart();
    }
}
