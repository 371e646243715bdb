using Emberwold.Engine;

namespace Emberwold;

/// <summary>A code that is the same in each game.</summary>
public sealed class CodeHolder : Component, ICodeProvider
{
    [Authored] private string code = "";

    public string Code => code;
}
