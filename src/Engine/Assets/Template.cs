using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>An entity to be copied, with the objects in it that have an id.</summary>
internal sealed record Template(Entity Root, Dictionary<string, EngineObject> Ids);
