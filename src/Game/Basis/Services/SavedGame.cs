using System;

namespace Emberwold;

/// <summary>A game that <see cref="IGameServices"/> keep, under the name that the player gave it.</summary>
public sealed record SavedGame(string Name, DateTime ModificationTime);
