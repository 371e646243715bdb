using Xunit.Sdk;
using Xunit.v3;

// There is one running world, one log and one content folder in the process.
[assembly: Parallelization(Mode = ParallelMode.None)]
