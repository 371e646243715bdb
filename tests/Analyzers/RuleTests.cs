/*
 * Compiles short snippets in memory against the engine's assembly, runs one analyzer over them and
 * compares the pieces of source it refuses with the expected ones. Both theories set a row's text
 * into a class template and hand it with their rule to Refused. The arrays are compared whole, so
 * an error too many fails just like a missing one.
 */
using System;
using System.Collections.Immutable;
using System.IO;
using System.Linq;
using Emberwold.Analyzers;
using Emberwold.Engine;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Xunit;

namespace Emberwold.Tests;

public class RuleTests
{
    /// <summary>
    /// The runtime lists its assemblies in one string, parted by the platform's path separator. The
    /// snippets get by with the System ones, and the engine is added by hand so that Component
    /// resolves.
    /// </summary>
    private static readonly MetadataReference[] s_references =
    [
        .. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(path => Path.GetFileName(path).StartsWith("System.", StringComparison.Ordinal))
            .Append(typeof(EngineObject).Assembly.Location)
            .Select(path => MetadataReference.CreateFromFile(path)),
    ];

    /// <summary>
    /// A row with text expects an error on just the operand that is tested, as held in held?.Name.
    /// Rows with null must pass: comparing with ==, going through IfExists(), a value fresh from
    /// Get, and a string, which is no engine object.
    /// </summary>
    [Theory]
    [InlineData("_ = held?.Name;", "held")]
    [InlineData("_ = other.Held ?? this;", "other.Held")]
    [InlineData("held ??= this;", "held")]
    [InlineData("_ = other is null;", "other")]
    [InlineData("_ = all[0] is not null;", "all[0]")]
    [InlineData("_ = all.Find(door => door.IsOpen) is { } open;", "all.Find(door => door.IsOpen)")]
    [InlineData("_ = other.IfExists() is { Held: null };", "Held")]
    [InlineData("_ = part is Door door;", "part")]
    [InlineData("_ = part switch { Door door => door.IsOpen, _ => false };", "part")]
    [InlineData("switch (part) { case Door door: break; }", "part")]
    [InlineData("_ = Any<Door>(held) is { };", "Any<Door>(held)")]
    [InlineData("_ = held == null || held != other;", null)]
    [InlineData("_ = held.IfExists()?.IsOpen ?? other.IfExists() is { IsOpen: true };", null)]
    [InlineData("_ = Entity.Get<Door>() is { } door && Objects.FindByTag(\"x\")?.Get<Door>() is not null;", null)]
    [InlineData("_ = part is Door or Collider || Transform is RectTransform area;", null)]
    [InlineData("_ = Name is null || Name?.Length > 0;", null)]
    public void A_kept_engine_object_is_not_asked_for_its_bare_reference(string statement, string? refused)
    {
        string code = $$"""
            class Door : Component
            {
                public Door? Held => held;
                public bool IsOpen;
                private Door? held;
                private string? Name;
                private List<Door> all = new();
                private static T? Any<T>(T? one) where T : Component => one;
                private void Use(Door other, Component part) { {{statement}} }
            }
            """;
        Assert.Equal(refused is null ? [] : [refused], Refused(code, new DestroyedReadsAsNone()));
    }

    /// <summary>
    /// Filled itself overrides OnFrame without calling its base and is not expected among the
    /// errors, as Component stands directly above it. Only a Last below Filled that drops Filled's
    /// work is refused.
    /// </summary>
    [Theory]
    [InlineData("Filled", "Frames++;", true)]
    [InlineData("Filled", "base.OnFrame(); Frames++;", false)]
    [InlineData("Component", "Frames++;", false)]
    public void A_hook_goes_on_with_what_its_base_does(string parent, string body, bool isRefused)
    {
        string code = $$"""
            class Filled : Component
            {
                protected int Frames;
                protected override void OnFrame() => Frames++;
            }

            class Last : {{parent}}
            {
                protected new int Frames;
                protected override void OnFrame() { {{body}} }
            }
            """;
        Assert.Equal(isRefused ? ["OnFrame"] : [], Refused(code, new HookCallsBase()));
    }

    /// <summary>
    /// The pieces of code at which the rule's errors stand. It blocks, because a test that awaits leaves the thread to which the
    /// drawing of other tests belongs.
    /// </summary>
    private static string[] Refused(string code, DiagnosticAnalyzer rule)
    {
        SyntaxTree tree = CSharpSyntaxTree.ParseText("using System.Collections.Generic; using Emberwold.Engine;\n" + code);
        var options = new CSharpCompilationOptions(
            OutputKind.DynamicallyLinkedLibrary, nullableContextOptions: NullableContextOptions.Enable);
        var compilation = CSharpCompilation.Create("Snippet", [tree], s_references, options);
        // A snippet that doesn't compile could leave the rule with nothing to report and pass a
        // null row for the wrong reason. Warnings are let through, such as the one for a needless
        // new on Frames under Component.
        Assert.DoesNotContain(compilation.GetDiagnostics(), found => found.Severity == DiagnosticSeverity.Error);
        ImmutableArray<Diagnostic> found =
            compilation.WithAnalyzers([rule]).GetAnalyzerDiagnosticsAsync().GetAwaiter().GetResult();
        return [.. found.Select(error => tree.GetText().ToString(error.Location.SourceSpan))];
    }
}
