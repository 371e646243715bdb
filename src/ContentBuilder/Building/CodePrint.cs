using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Reflection.Emit;
using System.Security.Cryptography;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A print of all code that a type can reach, as it was compiled: its own methods, those that they call, and so on. So a maker
/// runs again when anything has changed that it uses, and for nothing else, not even for a comment. Code that is found by
/// reflection can't be seen: what it gives belongs to <see cref="IContentMaker.Facts"/>.
/// </summary>
public sealed class CodePrint
{
    private const BindingFlags Declared = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public
        | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<int, OperandType> s_operands = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => (int)(ushort)code.Value, code => code.OperandType);

    private readonly Module _module;
    private readonly MemoryStream _bytes = new();
    private readonly BinaryWriter _text;
    private readonly Dictionary<int, int> _numbers = new();
    private readonly Queue<MemberInfo> _unread = new();

    private CodePrint(Module module)
    {
        _module = module;
        _text = new BinaryWriter(_bytes);
    }

    /// <summary>The same for the same code, whatever it is called and wherever it stands.</summary>
    public static string Of(Type type)
    {
        var print = new CodePrint(type.Module);
        print.Write(type);
        while (print._unread.TryDequeue(out MemberInfo? member))
        {
            if (member is Type reached)
            {
                print.Read(reached);
            }
            else
            {
                print.Read((MethodBase)member);
            }
        }

        return Convert.ToHexString(SHA256.HashData(print._bytes.GetBuffer().AsSpan(0, (int)print._bytes.Length)));
    }

    /// <summary>
    /// Members of this program stand for the number of their first appearance: so neither names nor the order in a file count.
    /// </summary>
    private void WriteNumber(MemberInfo member)
    {
        if (_numbers.TryAdd(member.MetadataToken, _numbers.Count) && member is Type or MethodBase)
        {
            _unread.Enqueue(member);
        }

        _text.Write(_numbers[member.MetadataToken]);
    }

    private void Write(Type type)
    {
        if (type.HasElementType)
        {
            _text.Write(type.IsArray ? type.GetArrayRank() : type.IsByRef ? -1 : -2);
            Write(type.GetElementType()!);
        }
        else if (type.IsGenericParameter)
        {
            _text.Write(type.GenericParameterPosition);
        }
        else if (type.IsConstructedGenericType)
        {
            Write(type.GetGenericTypeDefinition());
            Write(type.GetGenericArguments());
        }
        else if (type.Module == _module)
        {
            WriteNumber(type);
        }
        else
        {
            _text.Write(type.AssemblyQualifiedName ?? type.ToString());
        }
    }

    private void Write(IEnumerable<Type> types)
    {
        foreach (Type type in types)
        {
            Write(type);
        }
    }

    private void Write(MemberInfo member)
    {
        if (member is Type type)
        {
            Write(type);
            return;
        }

        if (member.DeclaringType is { } owner)
        {
            Write(owner);
        }

        if (member is MethodInfo { IsGenericMethod: true } generic)
        {
            Write(generic.GetGenericArguments());
        }

        if (member.Module != _module)
        {
            _text.Write(member.ToString()!);
        }
        else if (member is MethodBase)
        {
            WriteNumber(_module.ResolveMethod(member.MetadataToken)!);
        }
        else if (member.DeclaringType!.Name.StartsWith("<PrivateImplementationDetails>", StringComparison.Ordinal))
        {
            // Here the compiler keeps lists of constants, each named after what it holds.
            _text.Write(member.Name);
        }
        else
        {
            WriteNumber(member);
        }
    }

    /// <summary>
    /// Code that has an object may call its virtual methods, and to what its type does when it is first used. Makers are
    /// constructed by <see cref="ContentBuild"/>.
    /// </summary>
    private void Read(Type type)
    {
        Write(type.GetInterfaces().Concat(type.BaseType is { } parent ? [parent] : []));
        if (type.IsEnum)
        {
            _text.Write(string.Join(' ', type.GetFields(Declared).Where(field => field.IsLiteral)
                .Select(field => $"{field.Name}={field.GetRawConstantValue()}")));
        }

        foreach (MethodBase method in type.GetMembers(Declared).OfType<MethodBase>().OrderBy(method => method.MetadataToken))
        {
            if (method.IsVirtual
                || (method is ConstructorInfo && (method.IsStatic || typeof(IContentMaker).IsAssignableFrom(type))))
            {
                WriteNumber(method);
            }
        }
    }

    private void Read(MethodBase method)
    {
        Write(method.DeclaringType!);
        Write(method.GetParameters().Select(parameter => parameter.ParameterType));
        if (method.GetMethodBody() is not { } body)
        {
            return;
        }

        Write(body.LocalVariables.Select(local => local.LocalType));
        foreach (ExceptionHandlingClause clause in body.ExceptionHandlingClauses)
        {
            _text.Write($"{clause.Flags} {clause.TryOffset} {clause.TryLength} {clause.HandlerOffset} {clause.HandlerLength}");
            if (clause is { Flags: ExceptionHandlingClauseOptions.Clause, CatchType: { } caught })
            {
                Write(caught);
            }
        }

        Type[] ofType = method.DeclaringType!.GetGenericArguments();
        Type[] ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : [];
        ReadOnlySpan<byte> code = body.GetILAsByteArray();
        for (int at = 0; at < code.Length;)
        {
            int operation = code[at++];
            operation = operation == 0xFE ? (operation << 8) | code[at++] : operation;
            _text.Write((ushort)operation);
            OperandType operand = s_operands[operation];
            int length = operand switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + (BitConverter.ToInt32(code[at..]) * 4),
                _ => 4,
            };
            switch (operand)
            {
                case OperandType.InlineString:
                    _text.Write(_module.ResolveString(BitConverter.ToInt32(code[at..])));
                    break;
                case OperandType.InlineField or OperandType.InlineMethod or OperandType.InlineType or OperandType.InlineTok:
                    Write(_module.ResolveMember(BitConverter.ToInt32(code[at..]), ofType, ofMethod)!);
                    break;
                default:
                    _text.Write(code.Slice(at, length));
                    break;
            }

            at += length;
        }
    }
}
