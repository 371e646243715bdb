using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>The named axes and buttons. The program reads "Input/Controls".</summary>
public sealed class InputMap : DataAsset
{
    public List<InputAxis> axes = new();
    public List<InputButton> buttons = new();
}
