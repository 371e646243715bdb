/*
 * Runs the chosen test cases through a SharingRunner instead of the framework's own assembly
 * runner, so that each test can be claimed before it starts.
 */
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Xunit.Sdk;
using Xunit.v3;

namespace Emberwold.Tests;

internal sealed class SharingExecutor(IXunitTestAssembly assembly) : XunitTestFrameworkExecutor(assembly)
{
    public override async ValueTask RunTestCases(
        IReadOnlyCollection<IXunitTestCase> testCases,
        IMessageSink executionMessageSink,
        ITestFrameworkExecutionOptions executionOptions,
        CancellationToken cancellationToken)
    {
        await new SharingRunner().Run(TestAssembly, testCases, executionMessageSink, executionOptions, cancellationToken);
    }
}
