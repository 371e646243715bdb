using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Globalization;
using System.Text;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Shows the errors of the running game on the screen, so that who meets one can copy it and pass it on. It collects them from
/// its start until it is first disabled.
/// </summary>
public sealed class LogPanel : Component, ITopWindow
{
    /// <summary>Letters that are copied: the last ones.</summary>
    private const int ShareLimit = 2000;

    /// <summary>Lines that are kept to be read.</summary>
    private const int MostLines = 200;
    private const float FadeTime = 0.2f;

    [Authored] private List<LogLevel> typesToPrint = [LogLevel.Exception, LogLevel.Error];
    [Authored] private Button shareButton = null!;

    /// <summary>Copied for each message.</summary>
    [Authored] private Text logText = null!;
    [Authored] private float traceFontSize = 8f;

    /// <summary>Says so while there were none.</summary>
    [Authored] private Entity? nothing;

    /// <summary>Messages that other threads may have logged, and the panel hasn't shown yet.</summary>
    private readonly ConcurrentQueue<LogMessage> received = new();
    private readonly StringBuilder kept = new();
    private readonly Queue<Entity> lines = new();
    private CanvasGroup group = null!;

    public void GoBack() => SetState(false);

    protected override void OnStarted()
    {
        group = Entity.Get<CanvasGroup>()!;
        logText.Entity.SetActive(false);
        shareButton.onClick.Add(Share);
        Log.Written += Receive;
        EventManager.Instance.OnChangeLogPanelWindowState += SetState;
    }

    protected override void OnFrame()
    {
        while (received.TryDequeue(out LogMessage message))
        {
            Print(message);
        }
    }

    protected override void OnDisabled() => Log.Written -= Receive;

    protected override void OnRemoved()
    {
        WindowStack.Remove(this);
        EventManager.Instance.OnChangeLogPanelWindowState -= SetState;
    }

    private static Color GetColor(LogLevel level) => level switch
    {
        LogLevel.Error => Color.Red,
        LogLevel.Warning => new Color(1f, 0.92156863f, 0.015686275f),
        LogLevel.Exception => new Color(0f, 1f, 1f),
        _ => new Color(0.5f, 0.5f, 0.5f),
    };

    private void Receive(LogMessage message)
    {
        if (typesToPrint.Contains(message.Level))
        {
            received.Enqueue(message);
        }
    }

    private void SetState(bool isShown)
    {
        WindowStack.Set(this, isShown);
        Tweens.Complete(group);
        group.Interactable = isShown;
        group.BlocksPointer = isShown;
        Tweens.Change(group, () => group.Alpha, alpha => group.Alpha = alpha, isShown ? 1f : 0f, FadeTime).OnRealTime();
    }

    private void Print(LogMessage message)
    {
        if (message.Level is LogLevel.Error or LogLevel.Exception)
        {
            kept.Append(message.Text).Append('\n').Append(message.Trace).Append("\n\n");
            kept.Remove(0, Math.Max(0, kept.Length - ShareLimit));
        }

        nothing.IfExists()?.SetActive(false);
        Text line = logText.Entity.Copy(logText.Transform.Parent!.Entity).Get<Text>()!;
        string size = traceFontSize.ToString(CultureInfo.InvariantCulture);
        line.Content = $"{message.Level}:\t<color={GetColor(message.Level).ToHex()}><b>{message.Text}</b>\n"
            + $"<size={size}>{message.Trace}</size></color>\n";
        line.Entity.SetActive(true);
        lines.Enqueue(line.Entity);
        if (lines.Count > MostLines)
        {
            Objects.Destroy(lines.Dequeue());
        }
    }

    private void Share() => World.Current.Window.Clipboard = kept.ToString();
}
