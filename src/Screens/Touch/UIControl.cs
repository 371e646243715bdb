/*
 * Turns the touches on one area of the screen into press, hold, release and double-tap events.
 * OnCreated collects handler methods by reflection; OnEnabled attaches them to the event fields
 * and registers the control with its UIManager, or with InputMobile if there is none; OnDisabled
 * reverses this. TouchesBegan gives a free control to one finger, OnFrame raises HoldControl while
 * it stays, and TouchesFinished frees the control. Subclasses share m_RectTransform and
 * m_LastFingerID, so their overrides of the life-cycle methods have to call the base.
 */
using System;
using System.Collections.Generic;
using System.Reflection;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A place on the screen that one finger presses, holds and releases. Components on the same object take part with methods
/// named "OnPressControl", "OnHoldControl", "OnReleaseControl", "OnDoublePressControl" and "OnDoubleReleaseControl"; the
/// methods that the scene names are called at the release.
/// </summary>
public class UIControl : Component
{
    public const int NoFinger = -1;

    /// <summary>Components whose methods the scene names.</summary>
    public List<Component?> Objects = new();

    /// <summary>For each of them the type of a component on its object, a "." and the method.</summary>
    public List<string> Methods = new();

    /// <summary>For an editor of scenes that lets one choose from a list. The game doesn't read it.</summary>
    public List<int> MethodIndexes = new();

    [RunTimeOnly] public zt_TouchButtonEventBinding? PressControl;
    [RunTimeOnly] public zt_TouchButtonEventBinding? HoldControl;
    [RunTimeOnly] public zt_TouchButtonEventBinding? ReleaseControl;
    [RunTimeOnly] public zt_TouchButtonEventBinding? DoublePressControl;
    [RunTimeOnly] public zt_TouchButtonEventBinding? DoubleReleaseControl;

    /// <summary>For controls that change by themselves.</summary>
    [RunTimeOnly] public zt_TouchChangedEventBinding? ChangeControl;

    protected RectTransform? m_RectTransform;
    protected int m_LastFingerID = NoFinger;

    private const BindingFlags AnyMethod = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    private const float UsualDoubleTapTimeout = 0.25f;

    private readonly List<zt_TouchButtonEventBinding> m_ButtonEvents = new();
    private readonly List<zt_TouchChangedEventBinding> m_ChangedEvents = new();
    private UIManager? Manager;
    private float m_DoubleTapTime;
    private int m_TapCount;

    /// <summary>The finger that holds the control; −1 for none. The HUD is told.</summary>
    public int LastFingerID
    {
        get => m_LastFingerID;
        set
        {
            // Called before the field changes, as the manager is given both the old finger and the
            // new one. Writing m_LastFingerID directly would leave it uninformed.
            FindManager().IfExists()?.MoveFinger(this, m_LastFingerID, value);
            m_LastFingerID = value;
        }
    }

    /// <summary>Whether a touch lies within the control.</summary>
    public virtual bool RaycastControl(zt_Touch touch) => m_RectTransform!.ContainsScreenPoint(touch.Position);

    protected override void OnCreated()
    {
        Manager = Transform.Root.Entity.GetInChildren<UIManager>();
        // Null if the entity has another kind of transform; TouchesBegan then ignores each touch.
        m_RectTransform = Transform as RectTransform;
        // This control is among the components, so a subclass takes part by merely declaring a
        // method of such a name.
        foreach (Component component in Entity.Components)
        {
            foreach (MethodInfo method in component.GetType().GetMethods(AnyMethod))
            {
                if (method.Name is "OnPressControl" or "OnHoldControl" or "OnReleaseControl" or "OnDoublePressControl"
                    or "OnDoubleReleaseControl" or "OnChangeControl")
                {
                    Collect(component, method);
                }
            }
        }

        // The two lists are paired by index, and what one has beyond the other is ignored.
        for (int i = 0; i < Math.Min(Objects.Count, Methods.Count); i++)
        {
            string[] names = Methods[i].Split('.');
            // For "Door.Open" this looks on the target's entity for the first component whose type
            // is named Door, without namespace, and for its method Open. An entry that can't be
            // resolved is passed over silently.
            if (Objects[i].IfExists() is { } target && names.Length == 2
                && FindComponent(target.Entity, names[0]).IfExists() is { } component
                && component.GetType().GetMethod(names[1], AnyMethod) is { } method)
            {
                Collect(component, method);
            }
        }
    }

    protected override void OnEnabled()
    {
        if (FindManager().IfExists() is { } manager)
        {
            manager.RegisterControl(this);
        }
        else
        {
            InputMobile.Register(this);
        }

        // The lists stay as OnCreated filled them. OnDisabled takes the same delegates off again,
        // so enabling anew doesn't make a handler run twice.
        foreach (zt_TouchButtonEventBinding handler in m_ButtonEvents)
        {
            Event(handler) += handler;
        }

        m_ChangedEvents.ForEach(handler => ChangeControl += handler);
    }

    protected override void OnDisabled()
    {
        if (FindManager().IfExists() is { } manager)
        {
            manager.UnregisterControl(this);
        }
        else
        {
            InputMobile.Unregister(this);
        }

        foreach (zt_TouchButtonEventBinding handler in m_ButtonEvents)
        {
            Event(handler) -= handler;
        }

        m_ChangedEvents.ForEach(handler => ChangeControl -= handler);

        // It won't hear the finger leave.
        LastFingerID = NoFinger;
    }

    protected override void OnFrame()
    {
        if (m_LastFingerID != NoFinger)
        {
            HoldControl?.Invoke();
        }
    }

    protected virtual void TouchesBegan(zt_Touch touch)
    {
        // While one finger holds the control, others are ignored.
        if (m_RectTransform == null || m_LastFingerID != NoFinger || !RaycastControl(touch))
        {
            return;
        }

        // Handlers of a press or double press run before the finger is noted, so they still find
        // LastFingerID at NoFinger. At the release it is the other way round: they run before it
        // is cleared.
        PressControl?.Invoke();
        CountTap();
        LastFingerID = touch.FingerID;
    }

    protected virtual void TouchesFinished(zt_Touch touch)
    {
        if (touch.FingerID != m_LastFingerID)
        {
            return;
        }

        ReleaseControl?.Invoke();
        // Still 2 from CountTap if this finger's press was the second in time.
        if (m_TapCount == 2)
        {
            DoubleReleaseControl?.Invoke();
        }

        LastFingerID = NoFinger;
    }

    private static Component? FindComponent(Entity owner, string type)
    {
        foreach (Component component in owner.Components)
        {
            if (component.GetType().Name == type)
            {
                return component;
            }
        }

        return null;
    }

    /// <summary>The HUD that the control belongs to, or the only one.</summary>
    private UIManager? FindManager() => Manager == null ? UIManager.Instance : Manager;

    private void Collect(Component component, MethodInfo method)
    {
        // The last argument makes CreateDelegate return null instead of throwing when the
        // signature doesn't fit. So the form without parameters is tried first, then the one that
        // takes the control, and a method that fits neither is left out.
        if (Delegate.CreateDelegate(typeof(zt_TouchButtonEventBinding), component, method, false)
            is zt_TouchButtonEventBinding handler)
        {
            m_ButtonEvents.Add(handler);
        }
        else if (Delegate.CreateDelegate(typeof(zt_TouchChangedEventBinding), component, method, false)
            is zt_TouchChangedEventBinding change)
        {
            m_ChangedEvents.Add(change);
        }
    }

    /// <summary>
    /// Returns the field by reference, so that += and -= at the callers change the event itself.
    /// The method's name decides which: a method like Open, named by the scene, matches no case and
    /// lands at the release.
    /// </summary>
    private ref zt_TouchButtonEventBinding? Event(zt_TouchButtonEventBinding handler)
    {
        switch (handler.Method.Name)
        {
            case "OnPressControl":
                return ref PressControl;
            case "OnHoldControl":
                return ref HoldControl;
            case "OnDoublePressControl":
                return ref DoublePressControl;
            case "OnDoubleReleaseControl":
                return ref DoubleReleaseControl;
            default:
                return ref ReleaseControl;
        }
    }

    /// <summary>
    /// With a timeout of 0.25 s, a press at 10.0 sets the limit to 10.25 and the count to 1.
    /// Another at 10.2 makes it 2 and raises the double press; a third at 10.24 makes it 3 and
    /// raises nothing. One at 10.3 is late and starts again at 1. Only the first press of a row
    /// sets the limit.
    /// </summary>
    private void CountTap()
    {
        float now = (float)Time.Now;
        bool isLate = now > m_DoubleTapTime;
        m_TapCount = isLate ? 0 : m_TapCount;
        // The test for zero serves a first press at time 0, which isn't later than the initial
        // limit of 0.
        if (isLate || m_TapCount == 0)
        {
            m_DoubleTapTime = now + (Manager == null ? UsualDoubleTapTimeout : Manager.DoubleTapTimeout);
        }

        m_TapCount++;
        if (m_TapCount == 2)
        {
            DoublePressControl?.Invoke();
        }
    }
}
