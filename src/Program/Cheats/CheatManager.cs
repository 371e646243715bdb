using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The cheat console: a text field whose lines go to everybody who listens to <see cref="Cheats.OnCheatEntered"/>. Answers
/// stay for two seconds after the last one. It knows itself only the codes that combine others or look for objects of the level.
/// </summary>
public sealed class CheatManager : Component
{
    private static readonly Wait s_answerTime = Wait.RealSeconds(2f);

    [Authored] private List<Text> resultFields = new();

    private TextInput? field;

    public void EnterCheat(string value)
    {
        string[] parts = value.Split(' ', ',');
        Cheats.OnCheatEntered.Raise(parts, OnResult);
        OnCheat(parts);
        LeaveField();
    }

    protected override void OnStarted()
    {
        field = Entity.Get<TextInput>();
        field.IfExists()?.onEnded.Add(OnFinishEnter);
        if (Entity.GetInParents<OptionsWindow>(includeInactive: true) is { } window)
        {
            window.OnBecomeVisible.Add(ActivateField);
            window.OnBecomeInvisible.Add(LeaveField);
        }
    }

    /// <summary>Uses the first way out of the level that leads to a level of such a name.</summary>
    private static void OnUseTransitionCheat(string partialName)
    {
        Objects.FindAll<Teleport>(includeInactive: true)
            .Find(teleport => teleport.Transfer.Scene.SceneName.Contains(partialName, StringComparison.OrdinalIgnoreCase))
            .IfExists()?.OnUse(Player.Instance!);
    }

    private static void OpenAllLocations()
    {
        foreach (GlobalMapLocation location in Objects.FindAll<GlobalMapLocation>(includeInactive: true))
        {
            location.Open();
        }

        // In the valley all places stand open, but one has to see them first.
        Objects.FindAll<GlobalMapEntryPoint>().ForEach(static place => place.OpenLocation());
    }

    private void ActivateField() => field.IfExists()?.Focus();

    /// <summary>What still stands there isn't entered, as when a gamepad has led out of the options.</summary>
    private void LeaveField()
    {
        if (field != null)
        {
            field.Content = "";
            field.Leave();
        }
    }

    /// <summary>Escape leaves the options at once, whatever stands there.</summary>
    private void OnFinishEnter(string value)
    {
        bool isLeft = Entity.World.Input.WentDown(Key.Escape);
        EnterCheat(isLeft ? "" : value);
        if (isLeft && UIManager.Instance != null)
        {
            UIManager.Instance.CloseAndOpenOptions();
        }
    }

    private void OnResult(string text)
    {
        foreach (Text result in resultFields)
        {
            result.Content += "\n" + text;
        }

        StopAllRoutines();
        StartRoutine(ClearResultField());
    }

    private IEnumerator<Wait> ClearResultField()
    {
        yield return s_answerTime;
        foreach (Text result in resultFields)
        {
            result.Content = "";
        }
    }

    private void OnCheat(string[] parts)
    {
        switch (parts)
        {
            case [Cheats.GodmodeCheat, var param]:
                OnGodmodeCheat(param);
                break;
            case [Cheats.UseTransitionCheat, var partialName]:
                OnUseTransitionCheat(partialName);
                break;
            case [Cheats.OpenAllLocations]:
                OpenAllLocations();
                break;
        }
    }

    private void OnGodmodeCheat(string param)
    {
        if (param is not ("on" or "off"))
        {
            return;
        }

        bool isOn = param == "on";
        EnterCheat(Cheats.DamageCheat + (isOn ? " 0" : " 1"));
        EnterCheat(Cheats.RunSpeedCheat + (isOn ? " 3" : " 1"));
        if (isOn)
        {
            EnterCheat(Cheats.HealthCheat + " 100");
        }

        EnterCheat(Cheats.EnergyCheat + (isOn ? " 0" : " 1"));
        EnterCheat(Cheats.JumpCheat + (isOn ? " 3" : " 1"));
    }
}
