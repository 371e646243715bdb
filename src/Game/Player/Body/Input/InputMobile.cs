/*
 * Answers the button and axis questions of zt_Input from static callbacks while it is enabled, and
 * hands touches out to handlers. Creation takes over the template's bindings and makes a callback
 * entry for each button; enabling puts the component into m_Instance, where the static getters of
 * zt_Input find it. Each frame OnFrame passes the touches on through TouchEventBindings, which
 * Register and Unregister fill and clear. These tables are static and outlive the component, so a
 * control has to unregister itself.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Reflection;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Takes the place of the input manager while it is switched on, for fingers: it hands each touch to the controls on the screen
/// and reads moving and looking from them. With no finger on the screen the other keys work as ever.
/// </summary>
[RunOrder(-50)]
public sealed class InputMobile : zt_Input
{
    /// <summary>
    /// Null stands for a button without subscribers. The key has to exist before a control can use
    /// += on its entry, which is what SetupDefaults provides for.
    /// </summary>
    public static readonly Dictionary<string, zt_TouchButtonActionEventHandler?> ButtonDownCallbacks = new();
    public static readonly Dictionary<string, zt_TouchButtonActionEventHandler?> ButtonHoldCallbacks = new();
    public static readonly Dictionary<string, zt_TouchButtonActionEventHandler?> ButtonUpCallbacks = new();

    /// <summary>Who hears of touches, by the phase.</summary>
    public static readonly Dictionary<string, zt_TouchesEventHandler?> TouchEventBindings = new()
    {
        ["TouchesBegan"] = null,
        ["TouchesMoved"] = null,
        ["TouchesStationary"] = null,
        ["TouchesEnded"] = null,
        ["TouchesCancelled"] = null,

        // After either of the last two.
        ["TouchesFinished"] = null,
    };

    public static zt_RawAxisEventHandler? LookAxisCallback;
    public static zt_RawAxisEventHandler? MoveAxisCallback;

    private const float MouseScale = 4f;

    /// <summary>
    /// Counts only the engine's touches; SimulateWithMouse tells its handlers directly and adds
    /// nothing here.
    /// </summary>
    private static bool IsTouched => Input.Touches.Count > 0;

    /// <summary>
    /// Has the components on a control's object hear of touches: each of their methods that is named for a phase and takes a
    /// <see cref="zt_Touch"/>.
    /// </summary>
    public static void Register(Component control) => ControlRegistration(control, true);

    public static void Unregister(Component control) => ControlRegistration(control, false);

    public override void SetupDefaults(string type = "")
    {
        // The base has to run first, as it fills Buttons, whose names are the keys below. TryAdd
        // keeps the subscribers of an earlier setup.
        base.SetupDefaults(type);
        foreach (string button in Buttons.Keys)
        {
            ButtonDownCallbacks.TryAdd(button, null);
            ButtonHoldCallbacks.TryAdd(button, null);
            ButtonUpCallbacks.TryAdd(button, null);
        }
    }

    public override bool DoGetButtonAny(string button)
    {
        return IsTouched ? DoGetButtonDown(button) || DoGetButton(button) || DoGetButtonUp(button) : base.DoGetButtonAny(button);
    }

    public override bool DoGetButton(string button)
    {
        return IsTouched ? Ask(ButtonHoldCallbacks, button, true) : base.DoGetButton(button);
    }

    public override bool DoGetButtonDown(string button)
    {
        return IsTouched ? Ask(ButtonDownCallbacks, button, false) : base.DoGetButtonDown(button);
    }

    public override bool DoGetButtonUp(string button)
    {
        return IsTouched ? Ask(ButtonUpCallbacks, button, false) : base.DoGetButtonUp(button);
    }

    public override float DoGetAxisRaw(string axis)
    {
        // Every name but the two of moving goes to the look callback. The keys are not asked here,
        // even with no finger down; without a subscriber the axis rests at 0.
        zt_RawAxisEventHandler? source = axis is "Horizontal" or "Vertical" ? MoveAxisCallback : LookAxisCallback;
        return source is null ? 0f : source(axis);
    }

    protected override void OnCreated()
    {
        zt_Input template = FindTemplate();
        // The tables are shared with the template, not copied, so a key changed with save stays in
        // its lists after this component is switched off.
        ControlType = template.ControlType;
        Buttons = template.Buttons;
        Axis = template.Axis;
        TarnelAxis = template.TarnelAxis;
        ButtonKeys = template.ButtonKeys;
        ButtonValues = template.ButtonValues;
        AxisKeys = template.AxisKeys;
        AxisValues = template.AxisValues;
        SetupDefaults();
    }

    protected override void OnEnabled() => m_Instance = this;

    /// <summary>
    /// With the field empty, the next use of Instance fetches the template and sets it up again.
    /// </summary>
    protected override void OnDisabled() => m_Instance = null;

    protected override void OnFrame()
    {
        if (IsDesktop)
        {
            SimulateWithMouse();
        }

        IReadOnlyList<Touch> touches = Input.Touches;
        for (int i = 0; i < touches.Count; i++)
        {
            Touch touch = touches[i];
            Tell(touch.Phase, new zt_Touch(touch.Id, touch.Position, touch.Delta));
        }
    }

    private static void ControlRegistration(Component control, bool register)
    {
        if (control == null)
        {
            return;
        }

        foreach (Component component in control.Entity.Components)
        {
            // Private methods count too, but reflection doesn't return those that a base class
            // declares as private.
            foreach (MethodInfo method in component.GetType().GetMethods(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            {
                // A method with a fitting name but another signature gives null here instead of an
                // exception, and is passed over.
                if (!TouchEventBindings.TryGetValue(method.Name, out zt_TouchesEventHandler? bound)
                    || Delegate.CreateDelegate(typeof(zt_TouchesEventHandler), component, method, false)
                        is not zt_TouchesEventHandler handler)
                {
                    continue;
                }

                // Delegates are equal by target and method, so a newly made one removes its
                // earlier twin. Registering twice makes a control hear each touch twice, until it
                // is unregistered as often.
                TouchEventBindings[method.Name] = register ? bound + handler : bound - handler;
            }
        }
    }

    private static bool Ask(Dictionary<string, zt_TouchButtonActionEventHandler?> callbacks, string button, bool hold)
    {
        // Calling the combined delegate would return only the last subscriber's answer. Asked one
        // by one, the first yes decides and the rest aren't called; a button without subscribers
        // gives false.
        foreach (zt_TouchButtonActionEventHandler callback in Delegate.EnumerateInvocationList(
            callbacks.GetValueOrDefault(button)))
        {
            if (callback(button, hold))
            {
                return true;
            }
        }

        return false;
    }

    private static void Tell(string phase, in zt_Touch touch) => TouchEventBindings[phase]?.Invoke(touch);

    private static void Tell(TouchPhase phase, in zt_Touch touch)
    {
        switch (phase)
        {
            case TouchPhase.Began:
                Tell("TouchesBegan", touch);
                break;
            case TouchPhase.Moved:
                Tell("TouchesMoved", touch);
                break;
            case TouchPhase.Stationary:
                Tell("TouchesStationary", touch);
                break;
            case TouchPhase.Ended:
                Tell("TouchesEnded", touch);
                Tell("TouchesFinished", touch);
                break;
            // Cancelled touches end up here, and so would any other phase, so that TouchesFinished
            // still reaches the handlers.
            default:
                Tell("TouchesCancelled", touch);
                Tell("TouchesFinished", touch);
                break;
        }
    }

    /// <summary>The left mouse button is a finger, too.</summary>
    private static void SimulateWithMouse()
    {
        bool isHeld = Input.IsHeld(Key.MouseLeft);
        bool isReleased = Input.WentUp(Key.MouseLeft);
        if (!isHeld && !isReleased)
        {
            return;
        }

        var delta = new Vector2(Input.RawAxis("Mouse X"), Input.RawAxis("Mouse Y"));
        // A raw movement of 0.5 becomes a delta of 2.
        var touch = new zt_Touch(0, Input.MousePosition, delta * MouseScale);
        if (Input.WentDown(Key.MouseLeft))
        {
            Tell("TouchesBegan", touch);
        }

        // In the frame of the press, TouchesMoved follows TouchesBegan at once. A still mouse
        // sends both TouchesMoved and TouchesStationary, while a real touch sends only the one of
        // its phase.
        if (isHeld)
        {
            Tell("TouchesMoved", touch);
            if (touch.DeltaPosition.LengthSquared() < 1e-10f)
            {
                Tell("TouchesStationary", touch);
            }
        }

        // Not an else: a press and release within one frame must still begin and end the touch.
        if (isReleased)
        {
            Tell("TouchesEnded", touch);
            Tell("TouchesFinished", touch);
        }
    }
}
