using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>
/// Runs a machine in a level, and remembers which step each of its layers has reached. It begins when the level stands; a loaded
/// game goes on at those steps.
/// </summary>
public sealed class StateMachineOwner : Component, IStateMachineOwner, IStateChangeListener
{
    /// <summary>For saves: unique, and for good. Without it nothing is remembered.</summary>
    [Authored] private string key = "";

    /// <summary>Real seconds between two steps, also while the game stands still; below 0 there is one each frame.</summary>
    [Authored] private float updateTime = -1f;

    [Authored] private bool canRunWhileSceneLoading;

    /// <summary>Whoever clears the steps of this machine clears those saved here as well.</summary>
    [Authored] private StateMachine? relatedQuest;
    [Authored] private StateMachine? stateMachineBlueprint;

    private StateMachineSaveData state = new();
    private StateMachine? runtimeStateMachine;

    public string SaveKey => "state of the machine: " + key;

    public StateMachine? StateMachine => stateMachineBlueprint;

    public StateMachine? RuntimeStateMachine => runtimeStateMachine.IfExists();

    /// <summary>Behind the loading screen nobody waits, so that all is in its place when that goes.</summary>
    private Wait Pause => updateTime < 0f || LevelChange.IsHidden ? Wait.NextFrame : Wait.RealSeconds(updateTime);

    public void StartStateMachine()
    {
        if (stateMachineBlueprint == null || runtimeStateMachine != null)
        {
            return;
        }

        // Reads the state of this game anew; what another game had reached must not be saved with it.
        state = (PlayerSaveManager.HasKey(SaveKey) ? PlayerSaveManager.LoadSave<StateMachineSaveData>(SaveKey) : null)
            ?? new StateMachineSaveData();
        try
        {
            runtimeStateMachine = stateMachineBlueprint.Clone(Entity);
            foreach ((string layer, string step) in state.States)
            {
                runtimeStateMachine.RestoreLayer(layer, step);
            }
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
            ResetStateMachine();
        }
    }

    public void ResetStateMachine()
    {
        if (runtimeStateMachine != null)
        {
            runtimeStateMachine.Delete();
        }

        runtimeStateMachine = null;
    }

    public void SaveState()
    {
        if (key.Length > 0 && runtimeStateMachine != null)
        {
            PlayerSaveManager.AddSave(SaveKey, new StateMachineSaveData
            {
                RelatedQuestId = relatedQuest == null ? "" : relatedQuest.GUID,
                States = new Dictionary<string, string>(state.States),
            });
        }
    }

    public void OnStateUpdated(StateMachine stateMachine, string layerName, string? stateName)
    {
        if (string.IsNullOrEmpty(stateName))
        {
            state.States.Remove(layerName);
        }
        else
        {
            state.States[layerName] = stateName;
        }
    }

    protected override void OnStarted()
    {
        ClearStateRequest.Published.Add(ForgetWith);
        StartRoutine(Run());
    }

    protected override void OnRemoved()
    {
        ClearStateRequest.Published.Remove(ForgetWith);
        EventManager.Instance.OnLoadFinalStage -= StartStateMachine;
        EventManager.Instance.OnSaveGame -= SaveState;
        EventManager.Instance.OnStartGameLoading -= ResetStateMachine;
        EventManager.Instance.OnGameExit -= ResetStateMachine;
        ResetStateMachine();
    }

    private IEnumerator<Wait> Run()
    {
        while (!ItemDatabase.IsReady)
        {
            yield return Wait.NextFrame;
        }

        yield return Wait.NextFrame;
        if (!canRunWhileSceneLoading)
        {
            yield return LevelChange.Settled;
        }

        // Whoever has come with the level is counted by then.
        yield return Wait.NextFrame;
        EventManager.Instance.OnLoadFinalStage += StartStateMachine;
        EventManager.Instance.OnSaveGame += SaveState;
        EventManager.Instance.OnStartGameLoading += ResetStateMachine;
        EventManager.Instance.OnGameExit += ResetStateMachine;
        StartStateMachine();
        yield return LevelChange.Settled;

        while (true)
        {
            Step();
            yield return Pause;
        }
    }

    /// <summary>A machine that fails goes on with its next step; without this its routine would be over.</summary>
    private void Step()
    {
        try
        {
            if (runtimeStateMachine != null)
            {
                runtimeStateMachine.Update();
            }
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
    }

    private void ForgetWith(ClearStateRequest request)
    {
        if (relatedQuest != null && relatedQuest.GUID == request.Machine.GUID)
        {
            state = new StateMachineSaveData();
        }
    }
}
