/*
 * Reports each line of a syntax tree that is longer than its max_line_length setting. The limit is
 * read anew for each tree, because sections of the configuration can give files different ones.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;

namespace Emberwold.Analyzers;

/// <summary>Editors only advise on the length that <c>.editorconfig</c> allows a line; here it holds.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class LinesFit : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor s_rule = new(
        "EW003",
        "A line is too long",
        "This line has {0} characters, {1} are allowed",
        "Emberwold",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = ImmutableArray.Create(s_rule);

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterSyntaxTreeAction(Check);
    }

    private static void Check(SyntaxTreeAnalysisContext context)
    {
        AnalyzerConfigOptions settings = context.Options.AnalyzerConfigOptionsProvider.GetOptions(context.Tree);
        // Without the setting, or with one that is no whole number such as "off", the file isn't
        // checked at all.
        if (!settings.TryGetValue("max_line_length", out string? setting) || !int.TryParse(setting, out int allowed))
        {
            return;
        }

        foreach (TextLine line in context.Tree.GetText(context.CancellationToken).Lines)
        {
            // Span leaves out the line break, and a tab counts as one character. With 130 allowed,
            // a line of 130 passes and one of 131 is reported over its full length.
            if (line.Span.Length > allowed)
            {
                context.ReportDiagnostic(
                    Diagnostic.Create(s_rule, Location.Create(context.Tree, line.Span), line.Span.Length, allowed));
            }
        }
    }
}
