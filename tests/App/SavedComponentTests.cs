/*
 * Follows a component's state through saving, restarting and falling asleep, with a Lamp that
 * keeps its oil under the key "lamp". Each test changes Oil between the steps, so its value tells
 * whether the state was restored, begun anew or left alone.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class SavedComponentTests : IDisposable
{
    private readonly TestLevels _levels = new();

    [Fact]
    public void What_outlives_its_level_reads_again_when_a_save_is_played()
    {
        Lamp lamp = Make();
        lamp.Entity.KeepAcrossScenes();
        _levels.World.Run();
        Assert.Equal(10f, lamp.Oil);

        _levels.Facade.SaveGame(1);
        lamp.Oil = 3f;
        EventManager.Instance.RestartGame();
        _levels.FinishLoading();
        // BeginAnew would give 10 as well; Restored tells that it came from the save.
        Assert.Equal((10f, 1), (lamp.Oil, lamp.Restored));

        PlayerSaveManager.RemoveSave("lamp");
        lamp.Oil = 3f;
        EventManager.Instance.RestartGame();
        _levels.FinishLoading();
        // Without a saved state BeginAnew fills the lamp again, and Restored stays at 1.
        Assert.Equal((10f, 1), (lamp.Oil, lamp.Restored));
    }

    /// <summary>A level may switch it off before the item database is ready.</summary>
    [Fact]
    public void What_sleeps_from_its_first_frame_on_is_read_and_saved()
    {
        // Seven differs from the 10 of BeginAnew, so the value can only have come from here.
        PlayerSaveManager.AddSave("lamp", """{"oil":7}""");
        Lamp lamp = Make();
        lamp.SleepsAtOnce = true;
        _levels.World.Run();
        Assert.Equal((false, 7f), (lamp.Entity.IsActive, lamp.Oil));

        // Changed while the lamp is switched off, so saving has to ask sleeping components too.
        lamp.Oil = 2f;
        _levels.Facade.SaveGame(1);
        Assert.Equal("""{"oil":2.0}""", PlayerSaveManager.LoadSave<string>("lamp"));
    }

    public void Dispose() => _levels.Dispose();

    private static Lamp Make() => new Entity("Lamp").Add<Lamp>();

    private sealed class Lamp : SavedComponent<LampState>
    {
        public float Oil;
        public bool SleepsAtOnce;
        public int Restored;

        protected override string? StateKey => "lamp";

        protected override LampState Capture() => new() { oil = Oil };

        protected override void Restore(LampState state)
        {
            Oil = state.oil;
            Restored++;
        }

        protected override void BeginAnew() => Oil = 10f;

        protected internal override void OnFrame() => Entity.SetActive(!SleepsAtOnce);
    }

    private sealed class LampState
    {
        public float oil;
    }
}
