using System.Collections.Generic;
using System.Linq;
using Emberwold.Tests;
using Xunit;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer(typeof(FirstTests))]

namespace Emberwold.Tests;

/// <summary>Has the class with the longest test begin before all others, or the last process would be at it alone.</summary>
public sealed class FirstTests : ITestCollectionOrderer
{
    private const string Longest = ".ValleyPlayedTests";

    public IReadOnlyCollection<TTestCollection> OrderTestCollections<TTestCollection>(IReadOnlyCollection<TTestCollection> testCollections)
        where TTestCollection : ITestCollection
    {
        return testCollections.OrderBy(static tests => !tests.TestCollectionDisplayName.Contains(Longest)).ToList();
    }
}
