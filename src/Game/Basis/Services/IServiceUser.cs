using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The player, as his <see cref="IGameServices"/> know him.</summary>
public interface IServiceUser
{
    string UserName { get; }

    Sprite? Image { get; }

    bool IsSignedIn { get; }

    /// <summary>Answers at once where he is signed in already.</summary>
    void SignIn(Action<bool> onAnswer);
}
