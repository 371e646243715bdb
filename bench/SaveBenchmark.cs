/*
 * Times saving a game with 2,000 added keys, then going to and fro between two small levels. Both
 * use the same TestLevels, and the keys are added before either is timed.
 */
using Emberwold.Tests;

namespace Emberwold.Bench;

internal sealed class SaveBenchmark : IBenchmark
{
    private const string Saving = "saves: a game with 2,000 keys, to a slot";
    private const string Travel = "saves: a change between two small levels, without its waits";

    public void Run(Bench bench)
    {
        if (!bench.IsWanted(Saving) && !bench.IsWanted(Travel))
        {
            return;
        }

        using var levels = new TestLevels();
        for (int i = 0; i < 2000; i++)
        {
            // Four kinds of value take turns: 4 stays an int, 5 becomes the float 0.5, 6 the text
            // "Note 6" and 7 a double of about 0.7.
            object value = (i % 4) switch { 0 => i, 1 => i * 0.1f, 2 => $"Note {i}", _ => i * 0.1 };
            PlayerSaveManager.AddSave($"Levels/Farm.scene/Thing {i}", value);
        }

        bench.Measure(Saving, () => levels.Facade.SaveGame(2), times: 50);
        bool isAtMine = false;
        bench.Measure(
            Travel,
            () =>
            {
                // Flipped first, so the first change leads to the mine and each call is one
                // change.
                isAtMine = !isAtMine;
                var place = new SceneReference(isAtMine ? "Levels/Mine.scene" : "Levels/Farm.scene");
                levels.Facade.ChangeLevel(new Transfer(place, isAtMine ? "shaft" : "gate"));
                levels.FinishLoading();
            },
            times: 20);
    }
}
