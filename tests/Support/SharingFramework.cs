using System.Reflection;
using Emberwold.Tests;
using Xunit;
using Xunit.v3;

[assembly: TestFramework(typeof(SharingFramework))]

namespace Emberwold.Tests;

/// <summary>
/// Shares the tests out among several processes: each goes to the first that comes to it. A folder that EMBERWOLD_SHARED_TESTS
/// names tells which are taken; without one, a process runs all of its tests.
/// </summary>
public sealed class SharingFramework : XunitTestFramework
{
    protected override ITestFrameworkExecutor CreateExecutor(Assembly assembly)
    {
        return new SharingExecutor((IXunitTestAssembly)CreateDiscoverer(assembly).TestAssembly);
    }
}
