using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold.Collectibles;

/// <summary>The texts of a collectible as its file has them: one for each label, in all languages.</summary>
public sealed class CollectableText
{
    [Authored] private List<Bundle> strings = new();

    public List<LocalizedStringBundle> Strings => strings.ConvertAll(static bundle => bundle.ToBundle());

    private sealed class Bundle
    {
        public List<Translation> localizedStrings = new();

        public LocalizedStringBundle ToBundle()
        {
            return new LocalizedStringBundle(
                localizedStrings.ConvertAll(static text => new LocalizedString(text.value, text.language)).ToArray());
        }
    }

    private sealed class Translation
    {
        public string value = "";
        public Language language;
    }
}
