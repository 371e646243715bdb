/*
 * Reports an error where ?., ??, ??= or a pattern tests an engine object that may be destroyed.
 * Initialize looks up the engine's types once per compilation and registers Check for these
 * operations. Check picks out the value that is tested, with Subject's help for patterns, and
 * reports it if its type is an engine object's and IsFresh doesn't accept its source.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Emberwold.Analyzers;

/// <summary>
/// A destroyed engine object reads as none, but <c>?.</c>, <c>??</c> and patterns see only the bare reference. They may
/// follow a call into the engine layer, which never gives destroyed objects, and a property like <c>Transform</c>, which is never
/// none; whatever was kept is asked in another way.
/// <c>control is Button</c> only asks for the kind and may stand, <c>control is Button button</c> may not.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class DestroyedReadsAsNone : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor s_rule = new(
        "EW001",
        "A destroyed engine object reads as none",
        "This may be destroyed, which ?., ?? and patterns don't see: ask with == null or != null, or put .IfExists() behind it",
        "Emberwold",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true);

    /// <summary>
    /// Every rule that is reported must be listed here; Roslyn rejects a report of an unlisted one.
    /// </summary>
    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = ImmutableArray.Create(s_rule);

    public override void Initialize(AnalysisContext context)
    {
        // Check may now run on several threads at once, so it must not write to shared state.
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(static start =>
        {
            // Without the engine's types nothing is registered, and the compilation is left
            // unchecked.
            if (EngineTypes.In(start.Compilation) is not { } types)
            {
                return;
            }

            start.RegisterOperationAction(
                operation => Check(operation, types),
                OperationKind.ConditionalAccess,
                OperationKind.Coalesce,
                OperationKind.CoalesceAssignment,
                OperationKind.IsType,
                OperationKind.ConstantPattern,
                OperationKind.DeclarationPattern,
                OperationKind.RecursivePattern,
                OperationKind.TypePattern);
        });
    }

    private static void Check(OperationAnalysisContext context, EngineTypes types)
    {
        // The first fitting arm wins, so the exceptions for patterns stand before the general
        // pattern arm. A plain type test matters only where the value's type already derives from
        // the tested one: then it can fail only for null, and is a null check in disguise. A
        // pattern that matches null, such as var x, tests nothing and is left out.
        IOperation? asked = context.Operation switch
        {
            IConditionalAccessOperation access => access.Operation,
            ICoalesceOperation coalesce => coalesce.Value,
            ICoalesceAssignmentOperation assignment => assignment.Target,
            IIsTypeOperation test when EngineTypes.Derives(test.ValueOperand.Type, test.TypeOperand) => test.ValueOperand,
            ITypePatternOperation test when !EngineTypes.Derives(test.InputType, test.MatchedType) => null,
            IDeclarationPatternOperation { MatchesNull: true } => null,
            IPatternOperation pattern when types.IsEngineObject(pattern.InputType) => Subject(pattern),
            _ => null,
        };
        // The type is read beneath conversions, or a button cast to object would slip through.
        if (asked is not null && types.IsEngineObject(WithoutConversion(asked).Type) && !IsFresh(asked, types))
        {
            context.ReportDiagnostic(Diagnostic.Create(s_rule, asked.Syntax.GetLocation()));
        }
    }

    /// <summary>What a pattern is held against. Within another pattern that is a member, which stands for itself.</summary>
    private static IOperation? Subject(IPatternOperation pattern)
    {
        IOperation? holder = pattern.Parent;
        // Steps out of not, and, or: in "x is not null" the constant's parent is the negation, and
        // only the parent of that knows x.
        while (holder is INegatedPatternOperation or IBinaryPatternOperation)
        {
            holder = holder.Parent;
        }

        // A case clause sits in a section, and that in the switch, hence two parents. Any other
        // holder gives null, and nothing is reported.
        return holder switch
        {
            IIsPatternOperation test => test.Value,
            ISwitchExpressionArmOperation { Parent: ISwitchExpressionOperation choice } => choice.Value,
            ICaseClauseOperation { Parent.Parent: ISwitchOperation choice } => choice.Value,
            IPropertySubpatternOperation part => part.Member,
            _ => null,
        };
    }

    private static bool IsFresh(IOperation value, EngineTypes types)
    {
        // For ?. and ?? only the right side is judged, since their left side gets a check of its
        // own: in (_kept ?? Find())?.Name the inner ?? answers for _kept, and ?. asks only about
        // Find. Fields, locals and parameters end in false, because what they hold may have been
        // destroyed since.
        return WithoutConversion(value) switch
        {
            IInvocationOperation call => types.IsOfEngine(call.TargetMethod),
            IConditionalAccessOperation access => IsFresh(access.WhenNotNull, types),
            ICoalesceOperation coalesce => IsFresh(coalesce.WhenNull, types),
            IPropertyReferenceOperation { Property: { Type.NullableAnnotation: NullableAnnotation.NotAnnotated } property }
                => types.IsOfEngine(property),
            IObjectCreationOperation or IInstanceReferenceOperation => true,
            _ => false,
        };
    }

    private static IOperation WithoutConversion(IOperation value)
    {
        // Conversions can be nested, as in (object)(Control)button, so one step wouldn't do.
        while (value is IConversionOperation conversion)
        {
            value = conversion.Operand;
        }

        return value;
    }
}
