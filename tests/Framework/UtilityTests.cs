using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class UtilityTests : IDisposable
{
    private readonly TestWorld _test = new();

    [Theory]
    [InlineData(typeof(void), "void")]
    [InlineData(typeof(float), "float")]
    [InlineData(typeof(System.Numerics.Vector3), "Vector3")]
    [InlineData(typeof(Timer), "Emberwold.Timer")]
    public void Types_have_short_names(Type type, string alias) => Assert.Equal(alias, zt_Utility.GetTypeAlias(type));

    [Fact]
    public void An_error_is_located_at_the_caller()
    {
        Assert.Equal($"{typeof(UtilityTests).FullName}:{nameof(An_error_is_located_at_the_caller)}", Caller.Locate(true));
        Assert.Contains(" --> ", Caller.Locate(false));
    }

    [Fact]
    public void The_hierarchy_is_walked_upward()
    {
        Recorder root = new Entity("Root").Add<Recorder>();
        var child = new Entity("Child", root.Entity);

        Assert.Same(root.Transform, zt_Utility.GetParent(root));
        Assert.Same(root.Transform, zt_Utility.GetParent(child.Transform));
        Assert.Null(zt_Utility.GetParent(root.Transform));
        Assert.True(zt_Utility.IsDescendant(child.Transform, root.Transform));
        Assert.False(zt_Utility.IsDescendant(root.Transform, root.Transform));
    }

    public void Dispose() => _test.Dispose();

    private static class Caller
    {
        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        public static string Locate(bool showOnlyLast) => zt_Utility.GetErrorLocation(1, showOnlyLast);
    }
}
