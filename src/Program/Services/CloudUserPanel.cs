/*
 * Asks the services for the local user once a second while enabled, and copies picture, name and
 * sign-in state to the panel.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Shows who is signed in.</summary>
public sealed class CloudUserPanel : Component
{
    [Authored] private Image? image;
    [Authored] private Text? nameText;
    [Authored] private GameEvent onLoggedIn = new();
    [Authored] private GameEvent onNotLoggedIn = new();

    private IServiceUser? localUser;

    protected override void OnEnabled()
    {
        // Done at once, as the routine waits a second before its first refresh.
        Refresh();
        StartRoutine(KeepFresh());
    }

    private IEnumerator<Wait> KeepFresh()
    {
        while (true)
        {
            // Counts real time, so the panel stays current while game time stands still.
            yield return Wait.RealSeconds(1f);
            Refresh();
        }
    }

    private void Refresh()
    {
        localUser = GameServices.Current.LocalUser;
        if (image != null)
        {
            image.ComponentEnabled = localUser is not null;
        }

        if (localUser is null)
        {
            Write("");
            // Raised at each refresh and not only on a change, so listeners must bear being called
            // every second.
            onNotLoggedIn.Raise();
            return;
        }

        // The service may fail at each of them, and the others still count.
        Try(() =>
        {
            if (image != null)
            {
                image.Sprite = localUser.Image;
            }
        });
        Try(() => Write(localUser.UserName));
        Try(() => (localUser.IsSignedIn ? onLoggedIn : onNotLoggedIn).Raise());
    }

    private void Write(string name)
    {
        if (nameText != null)
        {
            nameText.Content = name;
        }
    }

    /// <summary>
    /// Logs an error and returns, so a failing picture doesn't keep the name or the sign-in event
    /// from being handled.
    /// </summary>
    private void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
    }
}
