using System;

namespace Emberwold;

/// <summary>
/// Puts something into the next save that belongs to another level than this one. A game that begins or is loaded before that
/// mustn't have it.
/// </summary>
internal static class NextSave
{
    public static void Do(Action write)
    {
        EventManager.Instance.OnSaveGame += Save;
        EventManager.Instance.OnLevelReloadStart += Cancel;
        EventManager.Instance.OnGameExit += Cancel;

        void Save()
        {
            Cancel();
            write();
        }

        void Cancel()
        {
            EventManager.Instance.OnSaveGame -= Save;
            EventManager.Instance.OnLevelReloadStart -= Cancel;
            EventManager.Instance.OnGameExit -= Cancel;
        }
    }
}
