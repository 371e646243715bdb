using System;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>The layers of a machine. Each is stepped or hears events, by its roles, in the order of the list.</summary>
public sealed class LayersGroup : Group, IUpdatableGroup, IOnEventHandler
{
    public void UpdateGroup()
    {
        for (int i = 0; i < Members.Count && !Owner!.IsEnding; i++)
        {
            if (Members[i].IfExists() is IUpdatableLayer layer)
            {
                layer.UpdateLayer();
            }
        }
    }

    public void OnEvent(string eventName, object? eventData)
    {
        for (int i = 0; i < Members.Count && !Owner!.IsEnding; i++)
        {
            if (Members[i].IfExists() is IOnEventHandler layer)
            {
                layer.OnEvent(eventName, eventData);
            }
        }
    }

    public override bool CanBeAdded(Type type) => type.IsSubclassOf(typeof(Layer));
}
