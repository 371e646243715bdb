using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Keeps the loose items of the running level: puts them there from the item database and stores them when the game is saved
/// or the level left. The first one stays for the whole run.
/// </summary>
public class PickUpManager : Singleton<PickUpManager>
{
    /// <summary>Items that are never put back into a level; the next save of the level drops them.</summary>
    [Authored] private List<ItemReference> itemsToIgnoreOnLoad = new();

    private readonly List<PickUpItem> pickUpItems = new();

    /// <summary>Puts the items of a level into it, as they were left or, by default, as the game ships with them.</summary>
    public void CreatePickUpItems(string sceneName, bool useDefault)
    {
        Log.Info($"Start to put pickups for {sceneName}");
        Log.Info("Pickup manager: On start to put pickups");
        Log.Info("Start getting items");
        List<PickUpItemData> stored = SQLite.Instance.GetPickUp(sceneName, useDefault);
        Log.Info("Start putting items");
        var bodies = new List<RigidBody>();
        foreach (PickUpItemData data in stored)
        {
            if (IsIgnored(data.Item) || ObjectManager.Instance.GetObject(data.Item.PickUpPath).IfExists() is not { } made)
            {
                continue;
            }

            // They begin to fall together, or the first would lie on nothing.
            if (made.GetInChildren<RigidBody>() is { } body)
            {
                body.IsKinematic = true;
                bodies.Add(body);
            }

            made.Transform.SetPose(BuriedThings.Raise(data.Position), data.Rotation);
            if (made.GetInChildren<PickUpItem>() is { } pickUp)
            {
                pickUp.Initialize(data.Id, data.Item);
                RegisterPickupItem(pickUp);
            }
        }

        bodies.ForEach(body => body.IsKinematic = false);
        Log.Info("End of pickup creation");
    }

    /// <summary>
    /// A new loose item, which the caller puts where it belongs; none when there is no template for it.
    /// </summary>
    public PickUpItem? GetPickUp(BaseItem? item)
    {
        if (item is null
            || ObjectManager.Instance.GetObject(item.PickUpPath).IfExists()?.GetInChildren<PickUpItem>() is not { } pickUp)
        {
            return null;
        }

        pickUp.Initialize(item);
        RegisterPickupItem(pickUp);
        return pickUp;
    }

    /// <summary>For loose items that others have made, so that they are saved with the level.</summary>
    public void RegisterPickupItem(PickUpItem item)
    {
        if (!pickUpItems.Contains(item))
        {
            pickUpItems.Add(item);
        }
    }

    public PickUpItem? FindItem(Predicate<PickUpItem> predicate) => pickUpItems.Find(predicate);

    public void SavePickUpItems(string sceneName)
    {
        if (string.IsNullOrEmpty(sceneName))
        {
            Log.Error("Empty scene Name");
            return;
        }

        var lying = new List<PickUpItemData>(pickUpItems.Count);
        foreach (PickUpItem pickUp in pickUpItems)
        {
            if (pickUp.Item is { } item)
            {
                lying.Add(new PickUpItemData(pickUp.Id, pickUp.Transform.Position, pickUp.Transform.Rotation, sceneName, item));
            }
        }

        SQLite.Instance.SavePickUp(lying, sceneName);
    }

    /// <summary>Stores the items of a level that is about to go.</summary>
    public void RemovePickUpItems(string sceneName)
    {
        SavePickUpItems(sceneName);
        if (!string.IsNullOrEmpty(sceneName))
        {
            pickUpItems.Clear();
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Instance == this)
        {
            Entity.KeepAcrossScenes();
        }
    }

    protected override void OnSecond() => Objects.Destroy(Entity);

    protected override void OnEnabled() => EventManager.Instance.OnDestroyPickUpItem += Forget;

    protected override void OnDisabled() => EventManager.Instance.OnDestroyPickUpItem -= Forget;

    private bool IsIgnored(BaseItem item) => itemsToIgnoreOnLoad.Exists(ignored => ignored.PrefabName == item.PickUpPath);

    private void Forget(InteractionObject gone)
    {
        if (gone is PickUpItem pickUp)
        {
            pickUpItems.Remove(pickUp);
        }
    }
}
