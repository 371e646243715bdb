namespace Emberwold;

/// <summary>Somebody whom quests and talks know by a name of his own.</summary>
public interface INpcIDProvider
{
    string Id { get; }
}
