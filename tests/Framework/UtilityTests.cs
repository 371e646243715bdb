/*
 * Tests the helpers of zt_Utility: type names, error locations, searches in the hierarchy, pooled
 * objects and numbers for places. The tests build small trees of entities in a TestWorld and
 * compare what the helpers return. Only the pool test needs a frame to run, because it checks what
 * is left after a destruction.
 */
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
        // The location is that of Locate's caller, which is this test, written as full type name
        // and method. With false, several steps of the call path are joined by arrows.
        Assert.Equal($"{typeof(UtilityTests).FullName}:{nameof(An_error_is_located_at_the_caller)}", Caller.Locate(true));
        Assert.Contains(" --> ", Caller.Locate(false));
    }

    [Fact]
    public void The_hierarchy_is_walked_upward()
    {
        Recorder root = new Entity("Root").Add<Recorder>();
        var child = new Entity("Child", root.Entity);

        // A component that isn't a transform gives the transform of its own entity, while a
        // transform gives the one above it, or null at the root.
        Assert.Same(root.Transform, zt_Utility.GetParent(root));
        Assert.Same(root.Transform, zt_Utility.GetParent(child.Transform));
        Assert.Null(zt_Utility.GetParent(root.Transform));
        Assert.True(zt_Utility.IsDescendant(child.Transform, root.Transform));
        // Nothing counts as its own descendant.
        Assert.False(zt_Utility.IsDescendant(root.Transform, root.Transform));
    }

    [Fact]
    public void Objects_are_found_by_name_in_any_letter_case()
    {
        var root = new Entity("Player");
        var arm = new Entity("Arm", root);
        var hand = new Entity("LeftHand", arm);
        new Entity("hand", root).SetActive(false);

        // The inactive "hand" is passed over, so the part of a name finds LeftHand. Without
        // subString no active object fits, and null comes back until inactive ones are included.
        Assert.Same(hand.Transform, zt_Utility.GetTransformByNameInChildren(root.Transform, "HAND", subString: true));
        Assert.Null(zt_Utility.GetTransformByNameInChildren(root.Transform, "HAND"));
        Assert.NotNull(zt_Utility.GetTransformByNameInChildren(root.Transform, "HAND", includeInactive: true));
        Assert.Same(root.Transform, zt_Utility.GetTransformByNameInAncestors(hand.Transform, "player"));
    }

    [Fact]
    public void Objects_come_from_the_pools_while_they_are_enabled()
    {
        zt_PoolManager pools = new Entity("Pools").Add<zt_PoolManager>();
        var crate = new Entity("Crate");
        Entity pooled = zt_Utility.Instantiate(crate);
        pools.ComponentEnabled = false;
        Entity copy = zt_Utility.Instantiate(crate);
        Assert.Equal(("Crate", "Crate(Clone)"), (pooled.Name, copy.Name));

        pools.ComponentEnabled = true;
        // Which way Destroy goes depends on the pool manager being enabled at this moment: the
        // pooled crate is only switched off, while the copy below is really destroyed.
        zt_Utility.Destroy(pooled);
        pools.ComponentEnabled = false;
        zt_Utility.Destroy(copy);
        _test.Run();
        // copy still holds a reference, so this comparison relies on Entity's own equality, which
        // treats a destroyed entity as null. A pattern such as "is null" would not do.
        Assert.True(pooled != null && !pooled.IsSelfActive && copy == null);
    }

    [Fact]
    public void Places_have_numbers()
    {
        // The expected number is 10000 + 2000 + 300. The sign gets lost, so -1 and 1 on the first
        // axis give the same number.
        Assert.Equal(12300, zt_Utility.PositionToID(new(1f, 2f, 3f)));
        Assert.Equal(10000, zt_Utility.PositionToID(new(-1f, 0f, 0f)));
    }

    public void Dispose() => _test.Dispose();

    private static class Caller
    {
        /// <summary>
        /// The depth of 1 counts stack frames. If Locate were inlined, its frame would be missing
        /// and another caller would be reported.
        /// </summary>
        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        public static string Locate(bool showOnlyLast) => zt_Utility.GetErrorLocation(1, showOnlyLast);
    }
}
