using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Keeps the loose items of the running level: puts them there from the item database and stores them when the game is saved
/// or the level left. The first one stays for the whole run.
/// </summary>
public partial class PickUpManager : Component
{
    private readonly List<PickUpItem> pickUpItems = new();

    /// <summary>None before a level has brought one.</summary>
    public static PickUpManager? Instance { get; private set; }

    /// <summary>Puts the items of a level into it, as they were left or, by default, as the game ships with them.</summary>
    public void CreatePickUpItems(string sceneName, bool useDefault)
    {
        Log.Info($"Start to put pickups for {sceneName}");
        var bodies = new List<RigidBody>();
        foreach (PickUpItemData data in SQLite.Instance.GetPickUp(sceneName, useDefault))
        {
            if (ObjectManager.Instance.GetObject(data.Item.PickUpPath) is not { } made)
            {
                continue;
            }

            // They begin to fall together, or the first would lie on nothing.
            if (made.GetInChildren<RigidBody>() is { } body)
            {
                body.IsKinematic = true;
                bodies.Add(body);
            }

            made.Transform.SetPose(data.Position, data.Rotation);
            if (made.GetInChildren<PickUpItem>() is { } pickUp)
            {
                pickUp.Initialize(data.Id, data.Item);
                RegisterPickupItem(pickUp);
            }
        }

        bodies.ForEach(body => body.IsKinematic = false);
        Log.Info("End of pickup creation");
    }

    public void RegisterPickupItem(PickUpItem item)
    {
        if (!pickUpItems.Contains(item))
        {
            pickUpItems.Add(item);
        }
    }

    public void SavePickUpItems(string sceneName)
    {
        if (string.IsNullOrEmpty(sceneName))
        {
            Log.Error("Empty scene Name");
            return;
        }

        pickUpItems.RemoveAll(static item => item == null || item.Item is null);
        SQLite.Instance.SavePickUp(
            pickUpItems.Select(item => new PickUpItemData(
                item.Id, item.Transform.Position, item.Transform.Rotation, sceneName, item.Item!)).ToList(),
            sceneName);
    }

    /// <summary>Stores the items of a level that is about to go.</summary>
    public void RemovePickUpItems(string sceneName)
    {
        SavePickUpItems(sceneName);
        pickUpItems.Clear();
    }

    protected override void OnCreated()
    {
        if (Instance != null)
        {
            Objects.Destroy(Entity);
            return;
        }

        Instance = this;
        Entity.KeepAcrossScenes();
    }
}
