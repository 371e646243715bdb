/*
 * Checks harm, bleeding, hunger, healing, load, sleep and skills on a player in a `PlayedYard`.
 * Each test gets a new yard and a body that starts with 100 health, brings about a state, mostly
 * lets some seconds pass with `Run`, and compares the outcome with worked numbers. The player, the
 * clock and the settings are reached through static members, not through the yard object.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What hurts the player, what he needs, and what helps: with the difficulty "normal", by which 10 points become 6.5.</summary>
public sealed class BodyTests : IDisposable
{
    private readonly PlayedYard _yard = new(50f);

    public BodyTests()
    {
        // The clock is static and may be there already, so it is made only when missing; the tests
        // of hunger and sleep rely on it.
        if (TimeCounter.Instance == null)
        {
            new Entity("Clock").Add<TimeCounter>();
        }

        _yard.Run(0.1f);
        Body.NewSpawn();
    }

    private static Player Player => PlayedYard.Player;

    private static FPPlayerDamageHandler Body => Player.DamageHandler;

    // Armour of 40 against blows, 25 against heat. Three pieces meet every blow.
    [Theory]
    [InlineData(DamageInfo.DamageType.Physical, 0, 0f, 0.65f, 93.5f)]
    [InlineData(DamageInfo.DamageType.Physical, 3, 0f, 0.65f, 96.1f)]
    [InlineData(DamageInfo.DamageType.Physical, 3, 60f, 0.65f, 100f)]
    [InlineData(DamageInfo.DamageType.Heat, 3, 0f, 0.65f, 95.125f)]
    [InlineData(DamageInfo.DamageType.Bullet, 3, 0f, 0.65f, 93.5f)]
    [InlineData(DamageInfo.DamageType.Bullet, 3, 50f, 0.85f, 95.75f)]
    [InlineData(DamageInfo.DamageType.Explosion, 0, 0f, 0.45f, 95.5f)]
    public void Armour_and_difficulty_weaken_harm(
        DamageInfo.DamageType type, int pieces, float additional, float difficulty, float health)
    {
        Setting<float> setting = SettingsController.Instance.GetSetting("difficulty", 0.65f);
        float usual = setting.Value;
        setting.Value = difficulty;
        Body.AdditionalArmor = additional;
        for (int i = 0; i < pieces; i++)
        {
            // Only the first piece protects, and its 40 counts whole, not as a share of three: 10
            // × 0.65 × 0.6 = 3.9, which leaves 96.1. With 60 more, nothing gets through. A bullet
            // passes the pieces and meets only the additional armour: 10 × 0.85 × 0.5 = 4.25.
            Player.Equipment.Add(new ArmorItem
            {
                Strength = i == 0 ? 40 : 0,
                Features = i == 0 ? [new ArmorFeature(ArmorFeature.TYPE.Heat, 25)] : null,
            });
        }

        Body.Damage(new DamageInfo(10f, null, type));
        // Put back before the check, so that a failing row doesn't hand its difficulty on to later
        // tests.
        setting.Value = usual;
        Assert.Equal(health, Body.CurrentHealth, 0.001f);
    }

    [Fact]
    public void Nothing_hurts_behind_the_pictures_of_the_story_until_they_go_in_whatever_way()
    {
        ImagesDisplayer pictures = Assets.Load<Entity>("Interface/PictureSequence")!.Copy().Get<ImagesDisplayer>()!;
        pictures.Enable();
        Player.BleedingHandler.AddBleeding(50f);
        Bite();
        _yard.Run(1f);
        Assert.Equal(100f, Body.CurrentHealth);

        // Otherwise the bleeding would take health too, and the 6.5 of the bite couldn't be
        // measured alone.
        Player.BleedingHandler.BleedingLevel = 0f;
        pictures.Disable();
        Bite();
        Assert.Equal(93.5f, Body.CurrentHealth, 0.001f);

        // As when a save is loaded meanwhile.
        pictures.Enable();
        // Destroyed without `Disable`, the pictures must give up their protection all the same:
        // 93.5 − 6.5 = 87.
        Objects.Destroy(pictures.Entity);
        _yard.Run(0.1f);
        Bite();
        Assert.Equal(87f, Body.CurrentHealth, 0.001f);

        static void Bite() => Body.Damage(new DamageInfo(10f, null, DamageInfo.DamageType.Unknown));
    }

    [Fact]
    public void The_dead_stay_where_they_fell_whatever_closes_then()
    {
        var keypad = new object();
        EventManager.Instance.LockInput(keypad);
        Body.Damage(new DamageInfo(1000f, null, DamageInfo.DamageType.Unknown));
        // The keypad gives back only its own lock; the death must keep gameplay input away until
        // `Reborn`.
        EventManager.Instance.UnlockInput(keypad);
        Assert.False(Player.FPPlayer.InputAllowGameplay.Get());

        Player.Reborn();
        Assert.True(Player.FPPlayer.InputAllowGameplay.Get());
    }

    [Theory]
    [InlineData(0.15f, 100f)]
    [InlineData(0.5f, 67.5f)]
    [InlineData(2f, 0f)]
    public void High_falls_hurt(float impact, float health)
    {
        PlayedYard.Hub.FallImpact.Send(impact);
        // An impact of 0.15 takes nothing, and 0.5 takes 50 points, weakened to 32.5. One of 2
        // takes more than there is, and as health may then lie below zero, it is raised to 0 for
        // the comparison.
        Assert.Equal(health, MathF.Max(0f, Body.CurrentHealth), 0.001f);
        Assert.Equal(health == 0f, PlayedYard.Hub.Dead.Active);
    }

    [Fact]
    public void A_blow_from_the_side_knocks_the_head_and_one_from_ahead_does_not()
    {
        _yard.Put(0f, 0f, -12f, 0f);
        var wolf = new Entity("Wolf");
        wolf.Transform.Position = PlayedYard.Place + new Vector3(0f, 1f, 3f);
        _yard.Knocks.Clear();
        Body.Damage(new DamageInfo(10f, wolf.Transform, DamageInfo.DamageType.Bullet));
        // The distance stays 3, but now along x instead of z, where the player looks, so only the
        // direction can make the difference.
        wolf.Transform.Position = PlayedYard.Place + new Vector3(3f, 1f, 0f);
        Body.Damage(new DamageInfo(10f, wolf.Transform, DamageInfo.DamageType.Bullet));
        Assert.Equal(0f, _yard.Knocks[0], 0.002f);
        Assert.Equal(-0.0078f, _yard.Knocks[1], 0.0002f);
    }

    [Fact]
    public void Hunger_is_felt_before_it_hurts_and_ends_with_a_meal()
    {
        HungryHandler.Hungry hunger = Player.HungryHandler.HungryLevel;
        hunger.Set(490f);
        _yard.Run(0.5f);
        Assert.Equal((ColorTransition.State.Green, 100f), (hunger.State, Body.CurrentHealth));

        // In these 20 s hunger hurts twice by 1.5, weakened by 0.65: 100 − 1.95 = 98.05.
        hunger.Set(740f);
        _yard.Run(20f);
        Assert.Equal(100f - (2f * 1.5f * 0.65f), Body.CurrentHealth, 0.01f);

        // Brings hunger from about 745 down to 345. No more harm follows, and the lost health
        // doesn't come back in this time either.
        hunger.Eat(400f);
        _yard.Run(20f);
        Assert.Equal(100f - (2f * 1.5f * 0.65f), Body.CurrentHealth, 0.01f);
        Assert.True(hunger.IsSafe);
    }

    [Fact]
    public void A_day_without_food_makes_hungry_at_any_frame_rate()
    {
        HungryHandler.Hungry hunger = Player.HungryHandler.HungryLevel;
        hunger.Set(0f);
        TimeCounter.Instance!.TimeScale = 24f;
        _yard.Run(36f); // a day of the clock: 864 real seconds
        // At 0.24 a second this makes 207.36; the longer steps of a hurried clock must add up to
        // the same.
        Assert.Equal(864f * 0.24f, hunger.hungry, 1f);
    }

    [Fact]
    public void Two_bandages_at_once_heal_like_one()
    {
        Body.SetCurrentHealth(50f);
        Player.BleedingHandler.BleedingLevel = 0f;
        Player.Executor.ExecuteScript("Bandage");
        _yard.Run(5f);
        Assert.Equal(60f, Body.CurrentHealth, 0.2f);

        // One bandage gives 10 within 5 s, so two at the same time must end at 70, not at 80.
        Player.Executor.ExecuteScript("Bandage");
        Player.Executor.ExecuteScript("Bandage");
        _yard.Run(5f);
        Assert.Equal(70f, Body.CurrentHealth, 0.4f);
    }

    /// <summary>In a sleep, each frame is longer than the whole treatment.</summary>
    [Fact]
    public void A_bandage_heals_a_sleeper_no_more_than_others()
    {
        Body.SetCurrentHealth(50f);
        TimeCounter.Instance!.TimeScale = 600f;
        Player.Executor.ExecuteScript("Bandage");
        // Half a second at a scale of 600 is 300 s of play, yet the healing must stop at the
        // bandage's 10.
        _yard.Run(0.5f);
        Assert.Equal(60f, Body.CurrentHealth, 0.2f);
    }

    [Fact]
    public void What_a_medicine_does_can_be_read_from_its_text()
    {
        // Blanks and the line break must not get into the names, a variable without a type gets
        // "no type", and the last command needs no semicolon. A command's two parameters are its
        // argument and its time, so `Wait():1.5` has an empty argument.
        ScriptExecutor.Script script = ItemScriptReader.Read(
            " { dose = 4 : heal ;\n long=2;} Heal ( dose ) : long ;Wait():1.5;Cure()", "Test", new System.Collections.Generic.Dictionary<string, string>())!;
        Assert.Equal(["dose/4/heal", "long/2/no type"], script.variables.ConvertAll(entry => $"{entry.name}/{entry.value}/{entry.type}"));

        // The blank before the semicolon takes the time away.
        Assert.Equal(
            ["Heal(dose,)", "Wait(,1.5)", "Cure(,)"],
            script.commands.ConvertAll(command => $"{command.commandName}({string.Join(',', command.parameters)})"));
    }

    [Fact]
    public void Wounds_bleed_until_they_close()
    {
        Player.BleedingHandler.AddBleeding(20f);
        Assert.False(Player.CanSleepDueToStatus());
        // The level falls by 15 in 25 s, or 0.6 a second; one second more makes sure that the
        // wound has closed.
        _yard.Run(26f);

        // From 20 to the threshold of 5, which takes 25 s; the curve gives 0.25 a second at 20.
        Assert.InRange(Body.CurrentHealth, 96f, 98.5f);
        float healthy = Body.CurrentHealth;
        _yard.Run(10f);
        Assert.Equal((healthy, 0f), (Body.CurrentHealth, Player.BleedingHandler.Level));
        Assert.True(Player.CanSleepDueToStatus());
    }

    [Fact]
    public void A_heavy_load_takes_the_breath_and_then_the_way()
    {
        EnergyHandler breath = Player.EnergyHandler;
        // 70 is still carried freely, 71 stops the breath from growing back, 85 stops the feet
        // too, and 10 undoes both.
        Player.WeightHandler.Update(70f);
        Assert.Equal((WeightHandler.STATE.None, 1f), (Player.WeightHandler.State, breath.GrowthSpeed));
        Player.WeightHandler.Update(71f);
        Assert.Equal((WeightHandler.STATE.Overload, 0f), (Player.WeightHandler.State, breath.GrowthSpeed));
        Player.WeightHandler.Update(85f);
        Assert.Equal(0f, Walk(), 0.1f);
        Player.WeightHandler.Update(10f);
        Assert.Equal((WeightHandler.STATE.None, 1f), (Player.WeightHandler.State, breath.GrowthSpeed));
        Assert.InRange(Walk(), 1f, 10f);

        // Measures the straight distance covered while W is held, so a player who can't move gives
        // 0.
        float Walk()
        {
            Vector3 from = Player.Transform.Position;
            _yard.Hold(1f, Key.W);
            return Vector3.Distance(from, Player.Transform.Position);
        }
    }

    [Fact]
    public void A_night_in_bed_heals_and_makes_hungry()
    {
        Body.SetCurrentHealth(30f);
        Player.HungryHandler.HungryLevel.Set(0f);
        Assets.Load<Entity>("Interface/SleepPanel")!.Copy();
        _yard.Run(0.1f);
        double hour = TimeCounter.Instance!.HoursSinceStart;
        Buttons.Click("Sleep");
        _yard.Run(0.2f);
        // A blow during sleep must not count: 30 + 34.56 is expected within 1.5, and even a
        // weakened 6.5 would show.
        Body.Damage(10f);
        _yard.Run(3f);

        // Eight hours of the clock are 288 s of play.
        Assert.Equal(8f, (float)(TimeCounter.Instance.HoursSinceStart - hour), 0.5f);
        Assert.Equal(30f + (288f * 0.12f), Body.CurrentHealth, 1.5f);
        Assert.Equal(288f * 0.24f, Player.HungryHandler.HungryLevel.hungry, 3f);
        Assert.Equal((1f, false), (TimeCounter.Instance.TimeScale, EventManager.Instance.IsInputFreezed));
    }

    [Fact]
    public void Who_sleeps_does_not_see_the_hours_fly_by()
    {
        TimeCounter clock = TimeCounter.Instance!;
        Assets.Load<Entity>("Interface/SleepPanel")!.Copy();
        _yard.Run(0.1f);
        Image eyes = Objects.FindByName("Closed eyes")!.Get<Image>()!;
        double hour = clock.HoursSinceStart;
        Assert.Equal(0f, eyes.FadedAlpha);
        Buttons.Click("Sleep");
        _yard.Run(0.2f);
        // The clock keeps its pace while the eyes close; the hours may pass only after that.
        Assert.Equal(hour, clock.HoursSinceStart, 0.1);
        _yard.Run(0.4f);
        Assert.InRange(clock.HoursSinceStart, hour + 1.0, hour + 9.0);
        // The fade and the colour's own alpha must both be full, or the world would shine through.
        Assert.Equal(1f, eyes.FadedAlpha * eyes.Color.A);
    }

    [Fact]
    public void Skills_cost_points_and_are_remembered()
    {
        StatStateHolder holder = StatStateHolder.Instance!;
        Stat breath = holder[StatStateHolder.Stamina]!;
        // The scaler is static and changes with the level, so its usual value is read before the
        // first increase.
        float usual = EnergyHandler.ReduceScaler;
        while (breath.Level < breath.MaxLevel)
        {
            breath.IncreaseLevel();
        }

        // One increase beyond the maximum must change neither the level nor the scaler.
        breath.IncreaseLevel();
        Assert.Equal((5, 0.6f * usual), (breath.Level, EnergyHandler.ReduceScaler));

        string state = breath.Serialized;
        Assert.Equal("{\"savedLevel\":5}", state);
        // A stored level above the maximum must not lift the skill beyond 5.
        breath.Deserialize("{\"savedLevel\":99}");
        Assert.Equal(5, breath.Level);
    }

    public void Dispose() => _yard.Dispose();
}
