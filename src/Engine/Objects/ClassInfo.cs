using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;

namespace Emberwold.Engine;

/// <summary>
/// What the engine knows of one class: the hooks that it overrides, its authored fields and its methods by name.
/// Each part is made when it is first asked for, so that a class that a level doesn't use costs nothing.
/// </summary>
public sealed class ClassInfo
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Type, ClassInfo> s_all = new();
    private static readonly Type[] s_bases =
        [typeof(object), typeof(EngineObject), typeof(Component), typeof(Transform), typeof(ValueType)];

    private readonly ConcurrentDictionary<string, Action<Component>?> _calls = new();
    private readonly ConcurrentDictionary<string, MethodInfo[]> _methods = new();
    private AuthoredField[]? _fields;
    private Dictionary<string, AuthoredField>? _fieldsByName;

    private ClassInfo(Type type)
    {
        Type = type;
        if (!type.IsSubclassOf(typeof(Component)))
        {
            return;
        }

        Hooks = (Overrides(nameof(Component.OnStep)) ? Hooks.Step : 0)
            | (Overrides(nameof(Component.OnFrame)) ? Hooks.Frame : 0)
            | (Overrides(nameof(Component.OnLate)) ? Hooks.Late : 0)
            | (Overrides(nameof(Component.OnTriggerEntered), typeof(Collider)) ? Hooks.TriggerEntered : 0)
            | (Overrides(nameof(Component.OnTriggerStaying), typeof(Collider)) ? Hooks.TriggerStaying : 0)
            | (Overrides(nameof(Component.OnTriggerLeft), typeof(Collider)) ? Hooks.TriggerLeft : 0)
            | (Overrides(nameof(Component.OnContact), typeof(Contact).MakeByRefType()) ? Hooks.Contact : 0);
        RunOrder = type.GetCustomAttribute<RunOrderAttribute>(true)?.Order ?? 0;
    }

    public Type Type { get; }

    public int RunOrder { get; }

    /// <summary>Public fields and marked private ones, those of base classes first, in the order of declaration.</summary>
    public IReadOnlyList<AuthoredField> Fields => _fields ??= FindFields();

    internal Hooks Hooks { get; }

    public static ClassInfo Of(Type type)
    {
        lock (s_all)
        {
            if (!s_all.TryGetValue(type, out ClassInfo? info))
            {
                s_all[type] = info = new ClassInfo(type);
            }

            return info;
        }
    }

    /// <summary>Finds a field by its content name; see <see cref="AuthoredField.Name"/>.</summary>
    public AuthoredField? FindField(string name)
    {
        _fieldsByName ??= Fields.ToDictionary(field => field.Name);
        return _fieldsByName.GetValueOrDefault(name);
    }

    public object Make()
    {
        return Activator.CreateInstance(Type, true)!;
    }

    /// <summary>All instance methods of a name, of any access; the most derived class comes first.</summary>
    public IReadOnlyList<MethodInfo> FindMethods(string name)
    {
        if (!_methods.TryGetValue(name, out MethodInfo[]? methods))
        {
            var found = new List<MethodInfo>();
            for (Type? type = Type; type is not null && type != typeof(object); type = type.BaseType)
            {
                found.AddRange(type.GetMethods(Declared).Where(method => method.Name == name && !method.IsGenericMethod));
            }

            _methods[name] = methods = found.ToArray();
        }

        return methods;
    }

    internal Action<Component> GetCall(string name) => FindCall(name) ?? throw new MissingMethodException(Type.Name, name);

    /// <summary>
    /// Calls the method that takes the argument, else the one that takes none, and says whether there is any. A routine that it
    /// returns is started.
    /// </summary>
    internal bool CallByName(Component component, string name, object? argument)
    {
        if (argument is not null && FindTaker(name, argument) is { } taker)
        {
            Type wanted = taker.GetParameters()[0].ParameterType;
            object fitting = wanted.IsInstanceOfType(argument) ? argument : Convert.ChangeType(argument, wanted, CultureInfo.InvariantCulture);
            Invoke(taker, component, [fitting]);
            return true;
        }

        Action<Component>? call = FindCall(name);
        call?.Invoke(component);
        return call is not null;
    }

    /// <summary>A number also reaches a method that takes more exact ones.</summary>
    private MethodInfo? FindTaker(string name, object argument)
    {
        MethodInfo? other = null;
        foreach (MethodInfo method in FindMethods(name))
        {
            if (method.GetParameters() is not [{ ParameterType: { } wanted }])
            {
                continue;
            }

            if (wanted.IsInstanceOfType(argument))
            {
                return method;
            }

            if ((argument is int && wanted == typeof(float)) || (argument is int or float && wanted == typeof(double)))
            {
                other ??= method;
            }
        }

        return other;
    }

    /// <summary>A delegate for a method without arguments, if there is one; made once for each class.</summary>
    private Action<Component>? FindCall(string name)
    {
        if (!_calls.TryGetValue(name, out Action<Component>? call))
        {
            MethodInfo? method = FindMethods(name).FirstOrDefault(method => method.GetParameters().Length == 0);
            _calls[name] = call = method is null ? null : MakeCall(method);
        }

        return call;
    }

    private static Action<Component> MakeCall(MethodInfo method)
    {
        if (method.ReturnType != typeof(void))
        {
            return component => Invoke(method, component, null);
        }

        return (Action<Component>)typeof(ClassInfo)
            .GetMethod(nameof(OpenCall), BindingFlags.Static | BindingFlags.NonPublic)!
            .MakeGenericMethod(method.DeclaringType!)
            .Invoke(null, [method])!;
    }

    private static void Invoke(MethodInfo method, Component component, object?[]? arguments)
    {
        object? result = method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        if (result is IEnumerator<Wait> steps)
        {
            component.StartRoutine(steps);
        }
    }

    private static Action<Component> OpenCall<T>(MethodInfo method)
        where T : Component
    {
        var call = method.CreateDelegate<Action<T>>();
        return component => call((T)component);
    }

    private bool Overrides(string hook, params Type[] arguments)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        return Type.GetMethod(hook, any, arguments)!.DeclaringType != typeof(Component);
    }

    private AuthoredField[] FindFields()
    {
        var classes = new Stack<Type>();
        for (Type? type = Type; type is not null && !s_bases.Contains(type); type = type.BaseType)
        {
            classes.Push(type);
        }

        return classes.SelectMany(type => type.GetFields(Declared).OrderBy(field => field.MetadataToken))
            .Where(AuthoredField.IsAuthored)
            .Select(field => new AuthoredField(field))
            .ToArray();
    }
}
