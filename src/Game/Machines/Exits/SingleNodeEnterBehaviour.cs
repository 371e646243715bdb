/*
 * Holds at most one enter object and makes new ones through the machine that owns it.
 */
using System;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

public class SingleNodeEnterBehaviour : NodeEnterBehaviour
{
    [Authored] private NodeEnter? nodeEnter;

    public NodeEnter? NodeEnter => nodeEnter;

    public override bool ContainsEnter(NodeEnter enter) => ReferenceEquals(nodeEnter, enter);

    public T? SetNodeEnter<T>()
        where T : NodeEnter
    {
        return SetNodeEnter(typeof(T)) as T;
    }

    public NodeEnter? SetNodeEnter(Type type)
    {
        // The old enter is deleted first, because the field is its only link here and is about to
        // be overwritten.
        if (nodeEnter != null)
        {
            nodeEnter.Delete();
        }

        nodeEnter = Owner!.CreateStateMachineObject(type) as NodeEnter;
        return nodeEnter;
    }
}
