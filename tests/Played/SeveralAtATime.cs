using Xunit.v3;

// Each game is a process of its own. With more of them at a time all would stutter.
[assembly: Parallelization(MaxThreads = 3)]
