using Emberwold.Engine;

namespace Emberwold;

/// <summary>A code that is drawn anew in each game. Whoever tells it asks the generator by the same key.</summary>
public sealed class RandomCodeProvider : Component, ICodeProvider
{
    [Authored, GivesName("code")] private string key = "";
    [Authored] private int length = 6;

    public string Code => CodesGenerator.GetCode(key, length);
}
