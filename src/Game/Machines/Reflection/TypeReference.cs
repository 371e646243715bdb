/*
 * Stores a class as its full name, the authored part, and looks its descriptor up in the game's
 * assembly on first read. Setting either property passes IsAllowedType and writes name and
 * descriptor together; a refused class leaves both as they were.
 */
using System;
using Emberwold.Engine;
using Emberwold.WorldMachineReflectionUtility;

namespace Emberwold.WorldMachine;

/// <summary>Names a class of the game by its full name. Derived kinds say which classes they take.</summary>
public class TypeReference
{
    [Authored] private string typeName = "";

    private TypeDescriptor? descriptor;

    public TypeDescriptor? Descriptor
    {
        // A name that the assembly doesn't know gives null, and is looked up again at the next
        // read.
        get => typeName.Length == 0 ? null
            : descriptor ??= ReflectionUtility.GetDescriptor(typeof(TypeReference).Assembly.GetType(typeName));
        set
        {
            if (value is not null && !IsAllowedType(value.Type))
            {
                Log.Error("Type is not allowed to be stored here");
                return;
            }

            descriptor = value;
            typeName = value?.Type.FullName ?? "";
        }
    }

    public Type? Type
    {
        get => Descriptor?.Type;
        set => Descriptor = ReflectionUtility.GetDescriptor(value);
    }

    public virtual bool IsAllowedType(Type type) => type.Assembly == typeof(TypeReference).Assembly;
}
