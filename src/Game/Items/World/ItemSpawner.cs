/*
 * Draws a weighted random item when a collider with a Player among its children enters, and lets
 * it grow before the camera. OnTriggerEntered picks a group by what is worn, TrySpawn checks the
 * wait and the hours and calls GetRandom, and Show places what was made. The wait and the count of
 * visits live in saveInfo, which is tied to SavedState from OnStarted to OnRemoved.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A place where the player finds something when he walks in: drawn by weight, at its hours, sometimes only with the right thing
/// worn. It appears before his eyes and grows to its size.
/// </summary>
public sealed partial class ItemSpawner : Component
{
    private const string ItemSpawnerSaveTag = "Item spawner {0} state save";
    private const float Distance = 2.4f;
    private const float FirstSize = 0.1f;
    private const float GrowthTime = 0.65f;
    private const float WallDistance = 0.25f;

    /// <summary>Its own for good: that of its saved state.</summary>
    [Authored] private string id = "";

    /// <summary>Metres by which the finds are strewn.</summary>
    [Authored] private float spawnRadius = 0.5f;
    [Authored] private List<SpawnGroup> spawnGroups = new();

    /// <summary>Hours of the game's clock before there is something again.</summary>
    [Authored] private float restoreMinHours;
    [Authored] private float restoreMaxHours;
    [Authored] private GameEvent onSpawn = new();

    private readonly SavedState<SaveInfo> saved;
    private SaveInfo saveInfo;

    public ItemSpawner()
    {
        // Key and state are read through lambdas when asked for: id has only its initial value
        // while the constructor runs, and TrySpawn replaces the saveInfo struct whole.
        saved = new SavedState<SaveInfo>(
            this, () => string.Format(null, ItemSpawnerSaveTag, id), () => saveInfo, state => saveInfo = state,
            () => saveInfo = default);
    }

    /// <summary>Entries by their weight. Where none may be drawn, an empty one.</summary>
    public static ItemSpawnInfo GetRandom(List<ItemSpawnInfo> infos, int entersCount, Predicate<ItemSpawnInfo>? shouldBeIncluded)
    {
        bool IsIncluded(ItemSpawnInfo info)
        {
            return info.MinEntersCount <= entersCount && (shouldBeIncluded is null || shouldBeIncluded(info));
        }

        float sum = 0f;
        foreach (ItemSpawnInfo info in infos)
        {
            sum += IsIncluded(info) ? info.Probability : 0f;
        }

        // With weights 1 and 3 and a share of 0.5 the target is 2: the first total, 1, falls
        // short, and the second, 4, reaches it, so the second entry is drawn.
        float target = sum * Chance.Share, total = 0f;
        foreach (ItemSpawnInfo info in infos)
        {
            total += IsIncluded(info) ? info.Probability : 0f;
            // An entry that is left out must be passed over here too: with a target of 0 its total
            // of 0 would be enough.
            if (IsIncluded(info) && total >= target)
            {
                return info;
            }
        }

        return new ItemSpawnInfo();
    }

    /// <summary>A span that ends before it begins is open at every hour.</summary>
    public static bool IsInPossibleTime(float start, float end)
    {
        float hour = (float)(TimeCounter.Instance!.NormalizedTimeOfDay * 24.0);
        // For 8 to 20 the left side is false, so hour 12 gives true and hour 22 false. For 22 to 6
        // the left side is true and no hour fits the right, so the result is true.
        return start >= end != (start <= hour && hour <= end);
    }

    public void TrySpawn(Collider entered, float startPossibleTime, float endPossibleTime, List<ItemSpawnInfo> items)
    {
        double now = TimeCounter.Instance!.HoursSinceStart;
        if (now < saveInfo.NextCreationTime || !IsInPossibleTime(startPossibleTime, endPossibleTime)
            || entered.Entity.GetInChildren<Player>().IfExists() is not { } player)
        {
            return;
        }

        // The draw gets the count from before this visit, so an entry with MinEntersCount 1 can't
        // come on the first. Wait and count are set before the draw, and an empty draw spends them
        // too.
        int count = saveInfo.EnterCount;
        saveInfo = new SaveInfo
        {
            NextCreationTime = now + Chance.Between(restoreMinHours, restoreMaxHours), EnterCount = count + 1,
        };
        ItemSpawnInfo drawn = GetRandom(
            items, count, static info => IsInPossibleTime(info.PossibleStartTime, info.PossibleEndTime));
        if (drawn.Reference is { IsSet: true } && PickUpManager.Instance!.GetPickUp(drawn.Reference.Item).IfExists() is { } found)
        {
            Show(found, player.FPCamera);
            onSpawn.Raise();
        }
    }

    protected override void OnStarted() => saved.Attach();

    protected override void OnRemoved() => saved.Detach();

    protected override void OnTriggerEntered(Collider other)
    {
        // A group whose item is both carried and worn goes before one that needs nothing; among
        // several, list order decides. Its hours are checked only in TrySpawn, so a closed group
        // doesn't give way to another.
        SpawnGroup? group = spawnGroups.Find(static group => group.Requirement.Item is { IsSet: true } needed
            && Bag.Instance!.HasItem(needed.PrefabName) && Outfit.Instance!.HasEquipedItem(needed.PrefabName));
        group ??= spawnGroups.Find(static group => group.Requirement.Item is not { IsSet: true });
        if (IsLive && group is not null)
        {
            TrySpawn(other, group.Requirement.PossibleStartTime, group.Requirement.PossibleEndTime, group.SpawnInfo);
        }
    }

    /// <summary>Before his eyes, or at the wall that is in the way.</summary>
    private void Show(PickUpItem found, FPCamera eyes)
    {
        RigidBody? body = found.Entity.GetInChildren<RigidBody>();
        if (body != null)
        {
            body.UseGravity = false;
        }

        Vector3 from = eyes.Transform.Position;
        Vector3 target = from + (eyes.Forward * (spawnRadius + Distance)) + (Chance.InSphere * Chance.Between(0f, spawnRadius));
        Vector3 way = target - from;
        // Triggers are left out, or the spawner's own, which the player has just entered, could
        // pass for a wall.
        if (Physics.RayCast(from, Vector3.Normalize(way), way.Length(), out CastHit hit, ~0, TriggerRule.Ignore))
        {
            target = hit.Point + (hit.Normal * WallDistance);
        }

        Transform thing = found.Transform;
        thing.Position = target;
        thing.EulerAngles = new Vector3(Chance.Between(0f, 360f), Chance.Between(0f, 360f), Chance.Between(0f, 360f));
        thing.LocalScale = new Vector3(FirstSize);
        Tweens.Scale(thing, Vector3.One, GrowthTime).Then(() =>
        {
            // The item may be picked up and destroyed while it still grows, so the body is checked
            // again.
            if (body != null)
            {
                body.UseGravity = true;
            }
        });
    }
}
