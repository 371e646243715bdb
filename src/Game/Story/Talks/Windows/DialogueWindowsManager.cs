using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;
using Emberwold.WorldMachineReflectionUtility;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>Makes the windows of talks, knows them by their class, and has them show statements.</summary>
public sealed class DialogueWindowsManager : Singleton<DialogueWindowsManager>
{
    /// <summary>Templates. Their windows stay from level to level.</summary>
    [Authored] private List<Entity> windowsToCreate = new();

    /// <summary>{0} is the number.</summary>
    [Authored] private LocalizedStringBundle givenCoins = new();
    [Authored] private LocalizedStringBundle givenSkillPoints = new();

    private readonly List<DialogueWindow> dialogueWindows = new();

    public void RegisterDialogueWindow(DialogueWindow window)
    {
        if (!dialogueWindows.Contains(window))
        {
            dialogueWindows.Add(window);
        }
    }

    public void UnregisterWindow(DialogueWindow window) => dialogueWindows.Remove(window);

    /// <summary>The window of that very class, or none.</summary>
    public DialogueWindow? GetDialogueWindow(Type? type)
    {
        return dialogueWindows.Find(window => window != null && window.GetType() == type);
    }

    public T? GetDialogueWindow<T>()
        where T : DialogueWindow
    {
        return GetDialogueWindow(typeof(T)) as T;
    }

    /// <summary>A window that has no method for such a statement shows nothing.</summary>
    public void ShowStatement(DialogueStatement? author, DialogueStatement? statement, DialogueWindow window)
    {
        if (statement == null)
        {
            return;
        }

        MethodsInfo methods = ReflectionUtility.GetDescriptor(window.GetType())!.MethodsInfo;
        Type marker = typeof(ShowStatementMethodAttribute);
        if (author == null)
        {
            methods.FindMarkedExactly(marker, statement.GetType())?.Invoke(window, statement);
        }
        else
        {
            methods.FindMarkedExactly(marker, author.GetType(), statement.GetType())?.Invoke(window, author, statement);
        }
    }

    public void TellOfCoins(int count) => TellOfGift(string.Format(givenCoins, count));

    public void TellOfSkillPoints(int count) => TellOfGift(string.Format(givenSkillPoints, count));

    public void TellOfItem(BaseItem item, int count)
    {
        TellOfGift("+" + item.LocalizedName + (count > 1 ? $" × {count}" : ""));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Instance != this)
        {
            return;
        }

        foreach (Entity template in windowsToCreate)
        {
            if (template != null)
            {
                template.Copy().KeepAcrossScenes();
            }
        }
    }

    /// <summary>Tells the player of a gift: in the talk in which he gets it, and otherwise among the messages.</summary>
    private void TellOfGift(string gift)
    {
        MessageWindow? window = GetDialogueWindow<MainDialogueWindow>();
        window = window != null && window.IsVisible ? window : GetDialogueWindow<MessageWindow>();
        if (window != null)
        {
            window.IsVisible = true;
            window.ShowGift(gift);
        }
    }
}
