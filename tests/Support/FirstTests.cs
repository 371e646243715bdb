using System.Collections.Generic;
using System.Linq;
using Emberwold.Tests;
using Xunit;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer(typeof(FirstTests))]

namespace Emberwold.Tests;

/// <summary>
/// Has some classes begin before all others, each in a process that has run nothing yet: those that compare a fight to the frame,
/// which other tests can still change, and the one with the longest test, or the last process would be at it alone.
/// </summary>
public sealed class FirstTests : ITestCollectionOrderer
{
    private static readonly string[] s_first = [".SideWorkTests", ".PostTests", ".ValleyPlayedTests"];

    public IReadOnlyCollection<TTestCollection> OrderTestCollections<TTestCollection>(IReadOnlyCollection<TTestCollection> testCollections)
        where TTestCollection : ITestCollection
    {
        return testCollections.OrderBy(static tests => !s_first.Any(tests.TestCollectionDisplayName.Contains)).ToList();
    }
}
