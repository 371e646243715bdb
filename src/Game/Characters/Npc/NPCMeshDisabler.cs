using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>What is seen of a character isn't drawn while he is out of sight. For makers of levels: see PartsYard.</summary>
public sealed class NPCMeshDisabler : Component
{
    protected override void OnCreated()
    {
        var renderers = new List<Renderer>();
        Entity.GetAllInChildren(renderers);
        renderers.ForEach(static renderer => renderer.Entity.Add<RendererDisabler>());
    }
}
