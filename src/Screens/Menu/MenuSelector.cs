using System;
using Emberwold.Engine;
using R3;

namespace Emberwold;

/// <summary>
/// A marker that glides to the selected <see cref="MenuButton"/>, and is gone while there is none. For makers of levels: see
/// MenuYard.
/// </summary>
public sealed class MenuSelector : Component
{
    private IDisposable? subscription;

    protected override void OnStarted()
    {
        subscription = Disposable.Combine(
            MenuButton.SelectedButton.Pairwise().Subscribe(change => Follow(change.Previous, change.Current)),
            MenuButton.SelectedButton.Subscribe(selected => Entity.SetActive(selected != null)));
    }

    protected override void OnRemoved() => subscription?.Dispose();

    private void Follow(MenuButton? former, MenuButton? selected)
    {
        if (selected == null)
        {
            return;
        }

        Tweens.Complete(Transform);
        if (former == null)
        {
            Transform.Position = selected.Transform.Position;
        }
        else
        {
            Tweens.Move(Transform, selected.Transform.Position, MenuButton.TransitionTime).OnRealTime();
        }
    }
}
