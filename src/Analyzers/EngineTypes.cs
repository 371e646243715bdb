/*
 * Finds the engine's base class in a compilation and compares other symbols with it and with its
 * assembly. An instance comes only from In, so whoever holds one knows that the class was found.
 */
using Microsoft.CodeAnalysis;

namespace Emberwold.Analyzers;

/// <summary>What the rules know of the engine layer.</summary>
internal sealed class EngineTypes
{
    private readonly INamedTypeSymbol _engineObject;

    private EngineTypes(INamedTypeSymbol engineObject) => _engineObject = engineObject;

    /// <summary>None where the code doesn't stand on the engine layer.</summary>
    public static EngineTypes? In(Compilation compilation)
    {
        return compilation.GetTypeByMetadataName("Emberwold.Engine.EngineObject") is { } found ? new EngineTypes(found) : null;
    }

    public bool IsEngineObject(ITypeSymbol? type)
    {
        // The BaseType of a type parameter is null, so its constraints are asked instead. With T :
        // U and U : EngineObject the recursion reaches the class through U.
        if (type is ITypeParameterSymbol parameter)
        {
            foreach (ITypeSymbol constraint in parameter.ConstraintTypes)
            {
                if (IsEngineObject(constraint))
                {
                    return true;
                }
            }

            return false;
        }

        return Derives(type, _engineObject);
    }

    /// <summary>
    /// The walk starts at the type itself, so a type counts as deriving from itself. Null gives
    /// false, and interfaces aren't looked at.
    /// </summary>
    public static bool Derives(ITypeSymbol? type, ITypeSymbol from)
    {
        for (ITypeSymbol? current = type; current is not null; current = current.BaseType)
        {
            if (SymbolEqualityComparer.Default.Equals(current, from))
            {
                return true;
            }
        }

        return false;
    }

    public bool IsOfEngine(ISymbol symbol)
    {
        return SymbolEqualityComparer.Default.Equals(symbol.ContainingAssembly, _engineObject.ContainingAssembly);
    }
}
