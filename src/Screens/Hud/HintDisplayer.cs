using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Shows one of its hints, another one each time that it appears.</summary>
public sealed class HintDisplayer : Component
{
    [Authored] private Text? text;
    [Authored] private List<Hint> hints = new();

    protected override void OnEnabled()
    {
        if (text != null && hints.Count > 0)
        {
            text.Content = hints[Chance.Effects.Below(hints.Count)].Message;
        }
    }

    public sealed class Hint
    {
        public LocalizedStringBundle Message = new();
    }
}
