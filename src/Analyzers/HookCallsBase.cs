/*
 * Reports an overriding void method that cuts off an earlier override of the same engine hook.
 * Initialize looks up the engine's types once for each compilation and hands them to Check, which
 * runs for each method declaration. Check asks the semantic model what is overridden, and First
 * follows that chain down to where the hook was declared.
 */
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Emberwold.Analyzers;

/// <summary>
/// Who overrides a hook of the engine layer that a class between them has already filled goes on with that one. The
/// engine's own hooks are empty and needn't be called.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class HookCallsBase : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor s_rule = new(
        "EW002",
        "A hook calls its base",
        "'{0}' replaces what {1} does in it: call base.{0}",
        "Emberwold",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = ImmutableArray.Create(s_rule);

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        // Without the engine layer no action is registered, so such a project pays only for the
        // lookup.
        context.RegisterCompilationStartAction(static start =>
        {
            if (EngineTypes.In(start.Compilation) is { } types)
            {
                start.RegisterSyntaxNodeAction(node => Check(node, types), SyntaxKind.MethodDeclaration);
            }
        });
    }

    private static void Check(SyntaxNodeAnalysisContext context, EngineTypes types)
    {
        var method = (MethodDeclarationSyntax)context.Node;
        // The cheap look at the modifiers comes before the semantic model is asked. If the engine
        // declares a virtual Tick, B overrides it and C : B does so again, only C is checked: what
        // B overrides is no override itself. Any base access to the hook's name within the method
        // is enough, even inside a lambda.
        if (!method.Modifiers.Any(SyntaxKind.OverrideKeyword)
            || context.SemanticModel.GetDeclaredSymbol(method, context.CancellationToken) is not { ReturnsVoid: true } hook
            || hook.OverriddenMethod is not { IsOverride: true, IsAbstract: false } filled
            || !types.IsOfEngine(First(filled))
            || method.DescendantNodes().OfType<MemberAccessExpressionSyntax>().Any(
                call => call.Expression is BaseExpressionSyntax && call.Name.Identifier.ValueText == hook.Name))
        {
            return;
        }

        context.ReportDiagnostic(
            Diagnostic.Create(s_rule, method.Identifier.GetLocation(), hook.Name, filled.ContainingType.Name));
    }

    /// <summary>
    /// The declaration at the end of the chain decides whether a hook is the engine's, however many
    /// classes lie between.
    /// </summary>
    private static IMethodSymbol First(IMethodSymbol method)
    {
        while (method.OverriddenMethod is { } overridden)
        {
            method = overridden;
        }

        return method;
    }
}
