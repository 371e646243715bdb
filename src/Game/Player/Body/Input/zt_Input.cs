using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Says whether a named button is held and what a named axis reads. The template "Input/zt_Input" binds the names to keys;
/// it is the one instance unless touch controls take its place. Changes of the bindings last until the game ends.
/// </summary>
public class zt_Input : Component
{
    protected static zt_Input? m_Instance;

    private const string TemplatePath = "Input/zt_Input";

    /// <summary>0: axes are read from their keys; else only from the engine's axes.</summary>
    public int ControlType;
    [UsesName("button")] public List<string> ButtonKeys = new();

    /// <summary>The key of each button, in the same order.</summary>
    public List<Key> ButtonValues = new();
    public List<string> AxisKeys = new();
    public List<zt_InputAxis> AxisValues = new();

    /// <summary>Axes of the engine that may be read by name.</summary>
    public List<string> TarnelAxis = new();

    [RunTimeOnly] public Dictionary<string, Key> Buttons = new();
    [RunTimeOnly] public Dictionary<string, zt_InputAxis> Axis = new();

    private static readonly (string Name, Key Key)[] s_buttons =
    [
        ("Attack", Key.MouseLeft),
        ("ClearWeapon", Key.Backspace),
        ("Zoom", Key.MouseRight),
        ("Reload", Key.R),
        ("Jump", Key.Space),
        ("Crouch", Key.C),
        ("Run", Key.LeftShift),
        ("Interact", Key.F),
        ("Accept1", Key.Return),
        ("Accept2", Key.PadEnter),
        ("Pause", Key.P),
        ("Menu", Key.Escape),
    ];

    /// <summary>The buttons that there are without any template. Others are constants where they are asked for.</summary>
    internal static IEnumerable<string> UsualButtons => s_buttons.Select(static button => button.Name);

    /// <summary>The controls on the screen play the game, not the keys.</summary>
    public static bool IsTouch => Instance is InputMobile;

    /// <summary>The machine has mouse and keyboard in use, if only in place of fingers.</summary>
    public static bool IsDesktop => !IsTouch || IsMouseAFinger;

    /// <summary>The HUD has the left mouse button stand in for a finger.</summary>
    public static bool IsMouseAFinger => GlobalEventReturn<bool>.Send("SimulateTouchWithMouse");

    public static Vector2 LeftStick => new(Input.RawAxis("Gamepad Horizontal"), Input.RawAxis("Gamepad Vertical"));

    public static Vector2 RightStick => new(Input.RawAxis("Look Horizontal"), Input.RawAxis("Look Vertical"));

    public static zt_Input Instance
    {
        get
        {
            if (m_Instance == null)
            {
                m_Instance = FindTemplate();
                m_Instance.SetupDefaults();
            }

            return m_Instance;
        }
    }

    public static bool GetButton(string button) => Instance.DoGetButton(button);

    public static bool GetButtonDown(string button) => Instance.DoGetButtonDown(button);

    public static bool GetButtonUp(string button) => Instance.DoGetButtonUp(button);

    /// <summary>Held, pressed or released in this frame.</summary>
    public static bool GetButtonAny(string button) => Instance.DoGetButtonAny(button);

    public static float GetAxisRaw(string axis) => Instance.DoGetAxisRaw(axis);

    /// <summary>Without <paramref name="save"/> the next setup forgets the change.</summary>
    public static void ChangeButtonKey(string button, Key keyCode, bool save = false)
    {
        zt_Input input = Instance;
        if (!input.Buttons.ContainsKey(button))
        {
            Log.Warning($"The Button \"{button}\" Doesn't Exist");
            return;
        }

        if (save)
        {
            input.ButtonValues[input.ButtonKeys.IndexOf(button)] = keyCode;
        }

        input.Buttons[button] = keyCode;
    }

    /// <inheritdoc cref="ChangeButtonKey"/>
    public static void ChangeAxis(string axis, Key positive, Key negative, bool save = false)
    {
        zt_Input input = Instance;
        int place = input.AxisKeys.IndexOf(axis);
        if (place < 0)
        {
            Log.Warning($"The Axis \"{axis}\" Doesn't Exist");
            return;
        }

        if (save)
        {
            input.AxisValues[place] = new zt_InputAxis { Positive = positive, Negative = negative };
        }

        input.Axis[axis] = new zt_InputAxis { Positive = positive, Negative = negative };
    }

    /// <summary>Fills the tables that the template leaves empty. The type is "Buttons", "Axis", "TarnelAxis" or all.</summary>
    public virtual void SetupDefaults(string type = "")
    {
        if (type is "" or "Buttons" && ButtonKeys.Count == 0)
        {
            Log.Info("AddButton");
            foreach ((string name, Key key) in s_buttons)
            {
                AddButton(name, key);
            }
        }

        if (type is "" or "Axis" && AxisKeys.Count == 0)
        {
            AddAxis("Vertical", Key.W, Key.S);
            AddAxis("Horizontal", Key.D, Key.A);
        }

        if (type is "" or "TarnelAxis" && TarnelAxis.Count == 0)
        {
            AddTarnelAxis("Mouse X");
            AddTarnelAxis("Mouse Y");
        }

        UpdateDictionaries();
    }

    public virtual void AddButton(string name, Key key) => Put(ButtonKeys, ButtonValues, name, key);

    public virtual void AddAxis(string name, Key positive, Key negative)
    {
        Put(AxisKeys, AxisValues, name, new zt_InputAxis { Positive = positive, Negative = negative });
    }

    public virtual void AddTarnelAxis(string name)
    {
        if (!TarnelAxis.Contains(name))
        {
            TarnelAxis.Add(name);
        }
    }

    public virtual void UpdateDictionaries()
    {
        Buttons.Clear();
        for (int i = 0; i < ButtonKeys.Count; i++)
        {
            Buttons.Add(ButtonKeys[i], ButtonValues[i]);
        }

        Axis.Clear();
        for (int i = 0; i < AxisKeys.Count; i++)
        {
            Axis.Add(AxisKeys[i], new zt_InputAxis { Positive = AxisValues[i].Positive, Negative = AxisValues[i].Negative });
        }
    }

    public virtual bool DoGetButtonAny(string button)
    {
        return FindKey(button, out Key key) && (Input.IsHeld(key) || Input.WentDown(key) || Input.WentUp(key));
    }

    public virtual bool DoGetButton(string button) => FindKey(button, out Key key) && Input.IsHeld(key);

    public virtual bool DoGetButtonDown(string button) => FindKey(button, out Key key) && Input.WentDown(key);

    public virtual bool DoGetButtonUp(string button) => FindKey(button, out Key key) && Input.WentUp(key);

    public virtual float DoGetAxisRaw(string axis)
    {
        if (ControlType == 0 && Axis.TryGetValue(axis, out zt_InputAxis? keys))
        {
            return Input.IsHeld(keys.Negative) ? -1f : Input.IsHeld(keys.Positive) ? 1f : 0f;
        }

        if (TarnelAxis.Contains(axis))
        {
            return Input.RawAxis(axis);
        }

        Log.Error($"\"{axis}\" is not in QK Input Manager's Tarnel Axis. You must add it for this Axis to work.");
        return 0f;
    }

    /// <summary>The component of the template, which is used as it is; or one on a new object.</summary>
    protected static zt_Input FindTemplate()
    {
        return ResourcesLoader.Load<Entity>(TemplatePath).IfExists() is { } template
            ? template.Get<zt_Input>() ?? template.Add<zt_Input>()
            : new Entity("zt_Input").Add<zt_Input>();
    }

    private static void Put<T>(List<string> names, List<T> values, string name, T value)
    {
        int place = names.IndexOf(name);
        if (place >= 0)
        {
            values[place] = value;
            return;
        }

        names.Add(name);
        values.Add(value);
    }

    private bool FindKey(string button, out Key key)
    {
        if (Buttons.TryGetValue(button, out key))
        {
            return true;
        }

        Log.Error($"\"{button}\" is not in QK Input Manager's Buttons. You must add it for this Button to work.");
        return false;
    }

    /// <summary>The two keys of an axis.</summary>
    public class zt_InputAxis
    {
        public Key Positive;
        public Key Negative;
    }
}
