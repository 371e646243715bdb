using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A place where one thing grows back: from time to time, while nobody looks and nothing that it made still lies in the level.
/// What it makes has its own tag, by which it knows it again after a load.
/// </summary>
public sealed class CyclicItemSpawner : SavedComponent<CyclicItemSpawner.SaveInfo>
{
    private const string Key = "Cyclic item spawner save state {0}";

    [Authored] private ItemReference item = new();

    /// <summary>Its own for good: that of its tag and of its saved state.</summary>
    [Authored] private string guid = "";
    [Authored] private float spawnChance = 0.8f;

    /// <summary>Between two checks, in hours of the game's clock.</summary>
    [Authored] private float minSpawnHoursCheck = 1f;
    [Authored] private float maxSpawnHoursCheck = 3f;

    private readonly Predicate<PickUpItem> isOwn;
    private SaveInfo state = new();
    private OcclusionCheckListener? sight;

    public CyclicItemSpawner()
    {
        isOwn = pickUp => pickUp.Item is { } thing && thing.Meta.HasTag(guid);
    }

    public string Guid => guid;

    protected override string StateKey => string.Format(null, Key, guid);

    /// <summary>The item that was made last, as long as it lies in the level.</summary>
    public PickUpItem? FindOwn() => PickUpManager.Instance.IfExists()?.FindItem(isOwn);

    public void Spawn()
    {
        BaseItem? thing = item.Item;
        thing?.Meta.AddTag(guid);
        if (PickUpManager.Instance.IfExists()?.GetPickUp(thing).IfExists() is not { } pickUp)
        {
            return;
        }

        if (pickUp.Body.IfExists() is { } body)
        {
            body.IsKinematic = true;
            body.UseGravity = false;
        }

        pickUp.Transform.SetPose(Transform.Position, Transform.Rotation);
    }

    protected override SaveInfo Capture() => new() { TimeToCheck = state.TimeToCheck, NextCheck = state.NextCheck };

    protected override void Restore(SaveInfo state) => this.state = state;

    protected override void OnCreated() => sight = Entity.Get<OcclusionCheckListener>();

    protected override void OnFrame()
    {
        if (!ItemDatabase.IsReady || SceneLoadManager.Instance.LevelLoading)
        {
            return;
        }

        double now = TimeCounter.Instance.IfExists()?.HoursSinceStart ?? 0.0;
        if (state.NextCheck == 0.0)
        {
            state.NextCheck = now + state.TimeToCheck;
        }

        // Behind the loading screen nobody sees anything.
        bool isSeen = sight.IfExists() is { IsVisible: true } && !SceneLoadManager.SplashScreenIsVisible;
        if (now < state.NextCheck || isSeen)
        {
            return;
        }

        state.NextCheck = now + Chance.Between(minSpawnHoursCheck, maxSpawnHoursCheck);
        if (FindOwn() == null && Chance.Share < spawnChance)
        {
            Spawn();
        }
    }

    /// <summary>What a save keeps of it.</summary>
    public sealed class SaveInfo
    {
        /// <summary>Hours until the next check, in saves that don't know its time.</summary>
        public float TimeToCheck;

        /// <summary>In hours since the game's start; 0 if it isn't known yet.</summary>
        public double NextCheck;
    }
}
