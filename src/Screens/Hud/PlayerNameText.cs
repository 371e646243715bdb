using System;
using Emberwold.Engine;
using Emberwold.Localization;
using R3;

namespace Emberwold;

/// <summary>
/// Keeps the player's name in the text beside it as the language changes. Until then the text stays as authored. For makers of
/// levels: see PartsYard.
/// </summary>
public sealed class PlayerNameText : Component
{
    private IDisposable? subscription;

    protected override void OnStarted()
    {
        subscription = LocalizationManager.CurrentLanguageProperty.Subscribe(_ => ShowName());
    }

    protected override void OnRemoved() => subscription?.Dispose();

    private void ShowName()
    {
        if (Entity.TryGet(out Text? text) && Player.Instance.IfExists() is { } player)
        {
            text.Content = player.PlayerName;
        }
    }
}
