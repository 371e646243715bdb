using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Gives an object of a level a name by which machines find it, also while it is switched off.</summary>
public sealed class SceneObject : Component
{
    [Authored, GivesName("object")] private string id = "";

    public string Id => id;

    /// <summary>Another number whenever an id may lead elsewhere.</summary>
    public static int State => SceneObjects.State;

    /// <summary>The object of an id, or none.</summary>
    public static Entity? GetObject(string id) => World.Current.GetSystem<SceneObjects>().Find(id);

    /// <summary>What is brought into a running level must be found as well.</summary>
    protected override void OnCreated() => Entity.World.GetSystem<SceneObjects>().Add(this);

    protected override void OnRemoved() => Entity.World.GetSystem<SceneObjects>().Remove(this);
}
