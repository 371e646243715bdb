using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Link;

namespace Emberwold;

/// <summary>
/// The figure that walks over the world map in the player's place, to where he points. On the way it may meet somebody: then a
/// question waits for his answer.
/// </summary>
public partial class GlobalMapCharacter : Singleton<GlobalMapCharacter>
{
    private const string SaveKey = "Globalmap character info";
    private static readonly int MovementSpeedHash = AnimatorController.Hash("Movement speed");

    /// <summary>What its legs do for how fast it walks.</summary>
    [Authored] private float speedFactor = 4f;

    /// <summary>Ground that one can point at.</summary>
    [Authored] private LayerMask mask = LayerMask.Of(0);

    /// <summary>With a <see cref="ModalWindow"/>.</summary>
    [Authored] private Entity? encounterCanvas;

    /// <summary>Metres from one try to the next.</summary>
    [Authored] private float encounterDistance = 5f;
    [Authored] private float encounterChance = 0.1f;

    private readonly List<EncounterHolder> holders = new();
    private List<Light> lights = new();
    private Animator? animator;
    private NavigationAgent? agent;
    private ModalWindow? question;
    private Vector3 lastPlace;
    private float distanceWithoutEncounter;
    private bool isLocked;

    /// <summary>0 while it stands.</summary>
    public float MovementSpeed => agent == null ? 0f : agent.Velocity.Length() / agent.Speed * speedFactor;

    /// <summary>Whether the figure stands at its place, so that the doors which it touches count.</summary>
    public bool IsReadyToTransfer { get; private set; }

    /// <summary>Puts the walker where it was when the map was left, or where newcomers begin.</summary>
    public void LoadSavedPosition()
    {
        if (PlayerSaveManager.LoadSave<CharacterInfo>(SaveKey) is { } saved && SavedPlace.IsReal(saved.position, saved.rotation))
        {
            Place(saved.position, saved.rotation);
        }
        else if (GlobalMapController.Instance.IfExists()?.Transform is { } start)
        {
            Place(start.Position, start.Rotation);
        }
    }

    public void GoTo(Vector3 place) => agent.IfExists()?.SetDestination(place);

    /// <summary>Called when the figure stands before a place, where it waits for the player's answer.</summary>
    public void OnEnterEntryPoint() => SetLocked(true);

    public void RestoreMovement() => SetLocked(false);

    /// <summary>Asks whether to have a look, if there is anybody to be met.</summary>
    internal void MeetSomebody()
    {
        bool isBusy = isLocked || Hud.Instance.IfExists() is { CanPlayerBeAsked: false };
        EncounterHolder? holder = isBusy || holders.Count == 0 ? null : holders[^1];
        if (holder == null || holder.Random is not { } encounter || encounterCanvas == null)
        {
            return;
        }

        question = encounterCanvas.Copy().Get<ModalWindow>()!;
        question.TextField.Content = encounter.text;
        Entity.World.GetSystem<InterfaceSystem>().Focus.StartAt(question.YesButton); // unmarked, only its own keys press it
        agent!.IsStopped = true;
        question.YesButton.onClick.Add(() =>
        {
            if (question == null)
            {
                return; // answered in this frame
            }

            CloseQuestion();
            Player.Instance!.Transform.Position = Transform.Position;
            ApplicationManager.Instance!.LoadEncounter(new Transfer(encounter.scene, Transform.Position, Transform.Rotation));
            StartRoutine(GoOnIfStillHere());
        });
        question.NoButton.onClick.Add(GoOn);
        question.OnCancel.Add(GoOn);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        lights = Entity.GetAllInChildren<Light>();
        animator = Entity.GetInChildren<Animator>();
        agent = Entity.Get<NavigationAgent>();
        EventManager.Instance.OnSaveGame += SaveGame;
        LoadSavedPosition();
        IsReadyToTransfer = true;
    }

    protected override void OnEnabled()
    {
        EventManager.Instance.OnSceneChanged += OnSceneChanged;
        EventManager.Instance.OnPlayerDie += StopForGood;
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnSceneChanged -= OnSceneChanged;
        EventManager.Instance.OnPlayerDie -= StopForGood;
    }

    protected override void OnRemoved() => EventManager.Instance.OnSaveGame -= SaveGame;

    protected override void OnFrame()
    {
        // Who pushes against a wall gets nowhere, and who is put elsewhere hasn't walked.
        float way = Vector3.Distance(Transform.Position, lastPlace);
        lastPlace = Transform.Position;
        distanceWithoutEncounter += agent == null ? 0f : MathF.Min(way, agent.Velocity.Length() * Time.Frame);
        if (question == null && distanceWithoutEncounter >= encounterDistance)
        {
            distanceWithoutEncounter = 0f;
            if (Chance.Share <= encounterChance)
            {
                MeetSomebody();
            }
        }

        animator.IfExists()?.SetFloat(MovementSpeedHash, MovementSpeed);
        bool isNight = TimeCounter.Instance.IfExists() is { IsNight: true };
        foreach (Light light in lights)
        {
            light.ComponentEnabled = isNight;
        }

        if (!isLocked && question == null && FindPointed() is { } point)
        {
            FollowPointer(point);
        }

        if (!isLocked && question == null && agent != null && Hud.Instance.IfExists() is not { CanPlayerBeAsked: false })
        {
            FollowStick(agent, hasMoved: way > agent.Speed * LeastWay * Time.Frame);
        }
    }

    protected override void OnTriggerEntered(Collider other)
    {
        EncounterHolder? holder = other.Entity.Get<EncounterHolder>();
        if (holder != null && !holders.Contains(holder))
        {
            holders.Add(holder);
            holders.Sort(static (a, b) => a.Layer.CompareTo(b.Layer));
        }
    }

    protected override void OnTriggerLeft(Collider other)
    {
        if (other.Entity.Get<EncounterHolder>() is { } holder)
        {
            holders.Remove(holder);
        }
    }

    private void SaveGame()
    {
        PlayerSaveManager.AddSave(SaveKey, new CharacterInfo { position = Transform.Position, rotation = Transform.Rotation });
    }

    /// <summary>The player has come from a level, by one of its ways.</summary>
    private void OnSceneChanged(Transfer point)
    {
        if (Player.Instance != null)
        {
            Place(point.Position, point.Rotation);
        }
    }

    /// <summary>Puts it on the nearest ground that one can walk on, however far that is.</summary>
    private void Place(Vector3 position, Quaternion rotation)
    {
        // Until the map's own ways are there, those of the last level may be; it will stand on them as soon as they come.
        NavigationSystem ways = Entity.World.GetSystem<NavigationSystem>();
        if (agent != null && !ways.IsJoining && ways.GetMesh(agent.Kind) is { } mesh)
        {
            position = mesh.FindNearest(position, float.MaxValue, -1, out Vector3 nearest) ? nearest : position;
            agent.Warp(position);
        }

        Transform.SetPose(position, rotation);
        if (IsReadyToTransfer)
        {
            // His body waits there, unseen.
            Player.Instance.IfExists()?.FPController.SetPosition(position);
        }
    }

    private void SetLocked(bool state)
    {
        isLocked = state;
        if (agent != null)
        {
            agent.IsStopped = state;
            agent.ResetPath();
        }
    }

    /// <summary>Whoever has answered already, or died, is held to that.</summary>
    private void GoOn()
    {
        if (question != null)
        {
            agent!.IsStopped = false;
            CloseQuestion();
        }
    }

    private void CloseQuestion()
    {
        Objects.Destroy(question!.Entity);
        question = null;
    }

    /// <summary>A load that failed has left him on the map.</summary>
    internal IEnumerator<Wait> GoOnIfStillHere()
    {
        yield return Wait.NextFrame;
        yield return LevelChange.Over;
        RestoreMovement();
    }

    /// <summary>The dead walk nowhere and meet nobody.</summary>
    private void StopForGood(Player player)
    {
        SetLocked(true);
        if (question != null)
        {
            CloseQuestion();
        }
    }

    /// <summary>Where the mouse or a finger has just gone down.</summary>
    private Vector2? FindPointed()
    {
        InputState input = Entity.World.Input;
        if (input.WentDown(Key.MouseLeft))
        {
            return input.MousePosition;
        }

        foreach (Touch touch in input.Touches)
        {
            if (touch.Phase == TouchPhase.Began)
            {
                return touch.Position;
            }
        }

        return null;
    }

    private void FollowPointer(Vector2 point)
    {
        Camera? eye = GlobalMapCamera.Instance.IfExists()?.Camera;
        if (eye == null || Entity.World.GetSystem<InterfaceSystem>().FindHit(point) != null)
        {
            return;
        }

        // The picture has fewer pixels than the window.
        Vector2 scale = new(eye.Width / (float)Entity.World.Window.Width, eye.Height / (float)Entity.World.Window.Height);
        (Vector3 origin, Vector3 direction) = eye.ScreenToRay(point * scale);
        GlobalMapUI? place = Objects.FindAll<GlobalMapUI>().Find(
            place => place.IsPointedAt(point, origin, direction));
        if (place.IfExists()?.Entity.GetInChildren<GlobalMapEntryPoint>() is { IsOpen: true } door)
        {
            GoTo(door.DestianationPoint.Position);
            door.Receive();
        }
        else if (Physics.RayCast(origin, direction, MathF.Max(eye.Far, 1000f), out CastHit hit, mask, TriggerRule.Ignore))
        {
            GoTo(hit.Point);
        }
    }

    [SavedAs("CharacterInfo")]
    public sealed class CharacterInfo
    {
        public Vector3 position;
        public Quaternion rotation = Quaternion.Identity;
    }
}
