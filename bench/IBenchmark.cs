namespace Emberwold.Bench;

/// <summary>The figures of one topic. The program finds every class of this kind and runs it.</summary>
internal interface IBenchmark
{
    void Run(Bench bench);
}
