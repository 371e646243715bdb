/*
 * Checks how a language is chosen, how texts are found for it and how they reach the screen.
 * LocalizationManager is static and takes its default from the culture of the thread, so the
 * constructor fixes that culture and Dispose puts the old one back. Texts come either as tagged
 * strings or as bundles, whose cast to string gives the text for the current language. The last
 * test follows a change of language through TextLocalizator to the shown Text.
 */
using System;
using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;
using Xunit;

namespace Emberwold.Tests;

public sealed class LocalizationTests : IDisposable
{
    private readonly TestSaves _saves = new();
    private readonly TestWorld _test = new();
    /// <summary>
    /// Field initializers run before the body of the constructor, so this still holds the culture
    /// of the machine and not en-US.
    /// </summary>
    private readonly CultureInfo _culture = CultureInfo.CurrentUICulture;

    public LocalizationTests()
    {
        CultureInfo.CurrentUICulture = new CultureInfo("en-US");
    }

    /// <summary>
    /// French isn't offered and ends in English. For pt-BR the language decides and the region is
    /// passed over.
    /// </summary>
    [Theory]
    [InlineData("fr-FR", Language.English)]
    [InlineData("ru-RU", Language.Russian)]
    [InlineData("pt-BR", Language.Portuguese)]
    public void The_game_begins_in_the_language_of_the_device_where_it_speaks_it(string device, Language expected)
    {
        CultureInfo.CurrentUICulture = new CultureInfo(device);
        Assert.Equal((expected, expected), (LocalizationManager.DefaultLanguage, LocalizationManager.CurrentLanguage));
    }

    /// <summary>
    /// Tags are read without regard to case. Portuguese takes a pt-br section if there is no pt,
    /// but prefers pt even where it stands second. Spanish without a section gives the notice,
    /// while French is given the English one.
    /// </summary>
    [Theory]
    [InlineData("<en>Crate</en><ru>Ящик</ru>", Language.Russian, "Ящик")]
    [InlineData("<EN>Crate</EN>", Language.English, "Crate")]
    [InlineData("<en></en>", Language.English, "")]
    [InlineData("<en>Crate</en><ru>Ящик</ru>", Language.Spanish, "No localization")]
    [InlineData("Crate", Language.English, "No localization")]
    [InlineData("<pt-br>Caixa</pt-br>", Language.Portuguese, "Caixa")]
    [InlineData("<pt-br>Caixa</pt-br><pt>Caixote</pt>", Language.Portuguese, "Caixote")]
    [InlineData("<en>Crate</en>", Language.French, "Crate")]
    public void A_tagged_text_gives_the_section_of_a_language(string text, Language language, string expected)
    {
        // With throwOnError set, a missing section must still return the notice and not throw.
        Assert.Equal(expected, LocalizationManager.GetLocalized(text, language, throwOnError: true));
    }

    [Fact]
    public void A_copy_has_texts_of_its_own()
    {
        TextLocalizator original = new Entity("Sign", withRectangle: true).Add<TextLocalizator>();
        original.LocalizedString.AddString("Old", Language.English);
        TextLocalizator copy = original.Entity.Copy().Get<TextLocalizator>()!;
        // The same language is written again, so a bundle shared by both would show "New" on the
        // original as well.
        copy.LocalizedString.AddString("New", Language.English);
        Assert.Equal(("Old", "New"), ((string)original.LocalizedString, (string)copy.LocalizedString));
    }

    [Fact]
    public void A_section_that_is_not_closed_is_told_and_shown()
    {
        // Without a closing tag all that follows the opening one is given, the stray tag included,
        // and one error is logged instead of an exception.
        Assert.Equal("Crate<ru>", LocalizationManager.GetLocalized("<en>Crate<ru>", Language.English, false));
        Assert.Equal("Missing closing tag for <en>Crate<ru> English", Assert.Single(_test.TakeErrors()));
    }

    [Fact]
    public void A_text_falls_back_only_where_its_language_is_missing()
    {
        var bundle = new LocalizedStringBundle(new LocalizedString("Crate", Language.English), new LocalizedString("", Language.Russian));
        Assert.Equal("Crate", (string)bundle);
        LocalizationManager.CurrentLanguage = Language.Russian;
        Assert.Equal("", (string)bundle);
        // Spanish has no entry in the bundle and gets the English text. Russian above has one, so
        // nothing takes its place.
        LocalizationManager.CurrentLanguage = Language.Spanish;
        Assert.Equal("Crate", (string)bundle);

        // A new language adds a third entry, and from then on the bundle no longer falls back for
        // it.
        bundle.AddString("Cajón", Language.Spanish);
        Assert.Equal(("Cajón", 3), ((string)bundle, bundle.StringsCount));
        bundle.Clear();
        Assert.Equal("No localization", (string)bundle);
    }

    /// <summary>
    /// Reading and writing a code don't always mirror each other: PT-BR is written as pt. Hebrew
    /// goes by iw here, so he is unknown, and an unknown language is written as en.
    /// </summary>
    [Theory]
    [InlineData("PT-BR", Language.Portuguese, "pt")]
    [InlineData("iw", Language.Hebrew, "iw")]
    [InlineData("vi", Language.Vietnamese, "vi")]
    [InlineData("he", Language.Unknown, "en")]
    public void Languages_have_codes(string code, Language language, string written)
    {
        Assert.Equal(language, LanguageHelper.GetSystemLanguageFromCode(code));
        Assert.Equal(written, LanguageHelper.GetTwoLetterISOCodeFromLanguage(language));
    }

    [Fact]
    public void Texts_on_the_screen_follow_the_language_while_they_are_enabled()
    {
        Text shown = MakeText(out TextLocalizator localizator);
        Text hidden = MakeText(out TextLocalizator sleeper);
        sleeper.ComponentEnabled = false;
        int changes = 0;
        localizator.OnTextChanged.Add(_ => changes++);

        LocalizationManager.CurrentLanguage = Language.Russian;
        // Setting the same language again must not tell the listeners, which is why only one
        // change is counted.
        LocalizationManager.CurrentLanguage = Language.Russian;
        Assert.Equal(("Ящик", "Crate", 1), (shown.Content, hidden.Content, changes));

        // The sleeper missed the change while it was disabled, so enabling it must bring the text
        // up to date.
        sleeper.ComponentEnabled = true;
        Assert.Equal("Ящик", hidden.Content);
    }

    /// <summary>
    /// The culture belongs to the thread and would reach later tests if it stayed. The world goes
    /// before the saves, in the reverse order of their making.
    /// </summary>
    public void Dispose()
    {
        CultureInfo.CurrentUICulture = _culture;
        _test.Dispose();
        _saves.Dispose();
    }

    private static Text MakeText(out TextLocalizator localizator)
    {
        var entity = new Entity("Text", withRectangle: true);
        Text text = entity.Add<Text>();
        localizator = entity.Add<TextLocalizator>();
        localizator.LocalizedString = new LocalizedStringBundle(
            new LocalizedString("Crate", Language.English), new LocalizedString("Ящик", Language.Russian));
        return text;
    }
}
