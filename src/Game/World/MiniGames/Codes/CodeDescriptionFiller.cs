using Emberwold.Engine;

namespace Emberwold;

/// <summary>On the template of a note: tells a drawn code in its text.</summary>
public sealed class CodeDescriptionFiller : Component, IDescriptionStringProvider
{
    /// <summary>The generator's key.</summary>
    [Authored, UsesName("code")] private string code = "";
    [Authored] private int length = 6;

    public string Value => CodesGenerator.GetCode(code, length);
}
