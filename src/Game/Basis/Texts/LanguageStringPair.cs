namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>What is said in a dialogue, in one language.</summary>
public sealed class LanguageStringPair
{
    public Language language = Language.English;
    public string localizedString = "";

    public LanguageStringPair()
    {
    }

    public LanguageStringPair(Language language, string localizedString = "")
    {
        this.language = language;
        this.localizedString = localizedString;
    }
}
