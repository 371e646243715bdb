using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using R3;

namespace Emberwold;

/// <summary>
/// Shows the content of one tab at a time. It starts after all others, so that what lies in hidden tabs has started, too, and
/// has read its settings.
/// </summary>
[RunOrder(int.MaxValue)]
public sealed class TabWindow : Component
{
    private const float SelectedScale = 1.05f;
    private const float ScaleTime = 0.5f;

    [Authored] private List<Tab> tabs = new();

    public ReactiveProperty<Tab?> CurrentTab { get; } = new(null);

    protected override void OnStarted()
    {
        foreach (Tab tab in tabs)
        {
            tab.Button.IfExists()?.onClick.Add(() => CurrentTab.Value = tab);
        }

        CurrentTab.Subscribe(Show);
        CurrentTab.Value = tabs.Count > 0 ? tabs[0] : null;
    }

    protected override void OnRemoved() => CurrentTab.Dispose();

    private void Show(Tab? current)
    {
        foreach (Tab tab in tabs)
        {
            bool isSelected = ReferenceEquals(tab, current);
            tab.TabObject.IfExists()?.SetActive(isSelected);
            if (tab.Button.IfExists() is { } button)
            {
                Tweens.Complete(button.Transform);
                Tweens.Scale(button.Transform, new Vector3(isSelected ? SelectedScale : 1f), ScaleTime).OnRealTime();
            }
        }
    }

    public sealed class Tab
    {
        public Button? Button;
        public Entity? TabObject;
    }
}
