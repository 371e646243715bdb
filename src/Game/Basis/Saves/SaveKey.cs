using Emberwold.Engine;

namespace Emberwold;

/// <summary>Gives an object of a level a key that is the same in every run. Savers append what they save to it.</summary>
public sealed class SaveKey : Component
{
    /// <summary>That of the running level; none in a level without saved objects.</summary>
    public static KeyHolder? KeyHolder => KeyHolder.Instance;

    public string Key => $"Scene {Entity.World.Scenes.Active.Path} item {KeyHolder.IfExists()?.GetKey(this) ?? -1}";

    protected override void OnStarted()
    {
        if (KeyHolder.IfExists() is { } holder)
        {
            holder.Register(this);
            return;
        }

        Log.Error("A level with save keys needs a key holder", this);
    }

    protected override void OnRemoved() => KeyHolder.IfExists()?.Unregister(this);
}
