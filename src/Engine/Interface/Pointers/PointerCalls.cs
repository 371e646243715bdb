/*
 * Delivers pointer events to components. FindTaker climbs from an entity through its parents to
 * the nearest one with a live component for the kind, and the public Call then runs the matching
 * components of the entity it is given. Both decide through Takes, which asks an EventTrigger for
 * its entries and other components for their interface.
 */
using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>Finds who takes a pointer event, and calls it there.</summary>
internal static class PointerCalls
{
    /// <summary>
    /// The search includes the start itself, and gives null when the start is null or nothing up to
    /// the root takes the kind.
    /// </summary>
    public static Entity? FindTaker(PointerEventKind kind, Entity? start)
    {
        for (Entity? entity = start; entity != null; entity = entity!.Parent)
        {
            IReadOnlyList<Component> components = entity!.Components;
            for (int i = 0; i < components.Count; i++)
            {
                if (components[i].IsLive && Takes(components[i], kind))
                {
                    return entity;
                }
            }
        }

        return null;
    }

    /// <summary>Calls all components of the entity that take the event. An error in one is logged, and the next goes on.</summary>
    public static void Call(PointerEventKind kind, Entity entity, PointerEvent pointer)
    {
        // The null test and the count are repeated on each pass, since a handler may change the
        // entity or its components while the loop runs.
        for (int i = 0; entity != null && i < entity.Components.Count; i++)
        {
            Component component = entity.Components[i];
            // Tested right before each call, so a component that is no longer live after an
            // earlier handler is passed over.
            if (!component.IsLive || !Takes(component, kind))
            {
                continue;
            }

            try
            {
                Call(component, kind, pointer);
            }
            catch (Exception error)
            {
                Log.Exception(error, component);
            }
        }
    }

    private static bool Takes(Component component, PointerEventKind kind)
    {
        if (component is EventTrigger trigger)
        {
            // An entry counts even without listeners, so it still ends the climb in FindTaker.
            return trigger.Takes(kind);
        }

        // Scroll is the fallback here and in the private Call, so a new kind needs a case in both,
        // or it would be treated as a scroll.
        return kind switch
        {
            PointerEventKind.Enter => component is IPointerEnter,
            PointerEventKind.Exit => component is IPointerExit,
            PointerEventKind.Down => component is IPointerDown,
            PointerEventKind.Up => component is IPointerUp,
            PointerEventKind.Click => component is IPointerClick,
            PointerEventKind.DragBegin => component is IDragBegin,
            PointerEventKind.Drag => component is IDrag,
            PointerEventKind.DragEnd => component is IDragEnd,
            PointerEventKind.Drop => component is IDrop,
            _ => component is IScroll,
        };
    }

    /// <summary>
    /// Call this only after Takes was true for the same component and kind, since the casts below
    /// throw otherwise.
    /// </summary>
    private static void Call(Component component, PointerEventKind kind, PointerEvent pointer)
    {
        // EventTrigger implements none of the pointer interfaces, so it has to be handled before
        // the casts.
        if (component is EventTrigger trigger)
        {
            trigger.Raise(kind, pointer);
            return;
        }

        switch (kind)
        {
            case PointerEventKind.Enter:
                ((IPointerEnter)component).OnPointerEnter(pointer);
                break;
            case PointerEventKind.Exit:
                ((IPointerExit)component).OnPointerExit(pointer);
                break;
            case PointerEventKind.Down:
                ((IPointerDown)component).OnPointerDown(pointer);
                break;
            case PointerEventKind.Up:
                ((IPointerUp)component).OnPointerUp(pointer);
                break;
            case PointerEventKind.Click:
                ((IPointerClick)component).OnPointerClick(pointer);
                break;
            case PointerEventKind.DragBegin:
                ((IDragBegin)component).OnDragBegin(pointer);
                break;
            case PointerEventKind.Drag:
                ((IDrag)component).OnDrag(pointer);
                break;
            case PointerEventKind.DragEnd:
                ((IDragEnd)component).OnDragEnd(pointer);
                break;
            case PointerEventKind.Drop:
                ((IDrop)component).OnDrop(pointer);
                break;
            default:
                ((IScroll)component).OnScroll(pointer);
                break;
        }
    }
}
