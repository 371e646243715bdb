using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// Saves the characters of its level, and wakes them in an order that others rely on: those without names as they were saved,
/// then the packs of spawners, a frame later their minds, then those with names. See <see cref="NPCSaver"/> and
/// <see cref="NPCStateSaver"/>.
/// </summary>
public sealed class NPCSaveHandler : Component
{
    private const string SaveKey = "NPC state info ";

    /// <summary>Before that, the level is without those whom the save has.</summary>
    private bool isAwake;

    /// <summary>
    /// By a way: he finds guards at their posts, and nobody who only passed by, or those who chased him out would await him.
    /// A save puts him into the middle of what went on.
    /// </summary>
    internal bool HasPlayerComeIn { get; private set; }

    private string Key => SaveKey + Entity.World.Scenes.Active.Name;

    /// <summary>Lets the level begin with the characters that it was shipped with.</summary>
    public static void ClearForScene(string sceneName) => PlayerSaveManager.RemoveSave(SaveKey + sceneName);

    public static bool HasSavedCharacters(string sceneName) => PlayerSaveManager.HasKey(SaveKey + sceneName);

    /// <summary>Removes all that can be made anew. What spawners copy stays.</summary>
    public static void RemoveCharacters(bool includeInactive)
    {
        foreach (NPCSaver saver in Objects.FindAll<NPCSaver>(includeInactive))
        {
            if (saver != null && saver.IsMadeAnew && saver.Entity.Get<SpawnerTemplate>() == null)
            {
                Objects.DestroyNow(saver.Entity);
            }
        }
    }

    public void SaveGame()
    {
        SaveAnimals();
        Objects.FindAll<NPCStateSaver>(includeInactive: true).ForEach(static saver => saver.SaveState());
    }

    public void OnStartLoad()
    {
        if (PlayerSaveManager.HasKey(Key))
        {
            isAwake = false;
            RemoveCharacters(includeInactive: false);
        }
    }

    public void StartAI()
    {
        StartAnimals();
        List<NPCStateSaver> named = Objects.FindAll<NPCStateSaver>(includeInactive: true);
        named.ForEach(static saver => saver.LoadState());
        TeamsInfo.UpdateDueToChange(); // whose friends they are depends on what they have just got back
        named.ForEach(static saver => saver.EnableAI());
    }

    protected override void OnCreated()
    {
        EventManager.Instance.OnSaveGame += SaveGame;
        EventManager.Instance.OnSceneChanged += NoteWayIn;
        EventManager.Instance.OnLoadFinalStage += OnStartLoad;
        EventManager.Instance.OnStartAI += StartAI;
    }

    protected override void OnRemoved()
    {
        EventManager.Instance.OnSaveGame -= SaveGame;
        EventManager.Instance.OnSceneChanged -= NoteWayIn;
        EventManager.Instance.OnLoadFinalStage -= OnStartLoad;
        EventManager.Instance.OnStartAI -= StartAI;
    }

    /// <summary>Dead people are switched off, and only their bodies lie there.</summary>
    private static bool IsNeededBody(NPCSaver saver) => saver.Entity.Get<HealthScript>() is { IsDead: true, CanRemove: false };

    /// <summary>Makes a saved character anew. One that can't be made any more doesn't keep the others from coming back.</summary>
    private static void Create(NPCSaveInfo info)
    {
        try
        {
            // The path comes from a file: it may name nothing but a character.
            Entity? template = Assets.Load<Entity>(info.prefabPath);
            if (template == null || template.Get<NPCSaver>() == null || !SavedPlace.IsReal(info.position, info.rotation))
            {
                Log.Error($"There is no character '{info.prefabPath}' any more, or no place for him.");
                return;
            }

            Entity character = template.Copy(info.position, info.rotation);
            character.Get<NavigationAgent>().IfExists()?.Warp(info.position);
            character.Get<NPCSaver>()!.Restore(info);
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }

    private void NoteWayIn(Transfer way) => HasPlayerComeIn = way.UseTag;

    private void SaveAnimals()
    {
        if (!isAwake && PlayerSaveManager.HasKey(Key))
        {
            return;
        }

        var saved = new NPCLevelSaveInfo();
        foreach (NPCSaver saver in Objects.FindAll<NPCSaver>(includeInactive: true))
        {
            if (saver.IsMadeAnew && saver.Entity.Get<SpawnerTemplate>() == null && (saver.Entity.IsActive || IsNeededBody(saver)))
            {
                saved.infos.Add(saver.GetSaveInfo());
            }
        }

        PlayerSaveManager.AddSave(Key, saved);
    }

    private void StartAnimals()
    {
        if (PlayerSaveManager.FindSave<NPCLevelSaveInfo>(Key) is { } saved)
        {
            RemoveCharacters(includeInactive: true);
            if (HasPlayerComeIn)
            {
                saved.infos.RemoveAll(static info => info.IsPassingBy);
                saved.infos.ForEach(static info => info.ReturnToPost());
            }

            saved.infos.ForEach(Create);
        }

        isAwake = true;
        Spawner.UseAll();
        Objects.FindAll<NPCSaver>().ForEach(static saver => saver.StartAI());
    }
}
