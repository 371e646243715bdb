/*
 * Starts a sound clip on the displayer of pictures when its node is entered, chosen from an
 * authored list by language. OnEnter asks Find for the current language first and for the default
 * one second, and does nothing if neither yields a clip.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>Tells something to the pictures, in the player's language if there is a clip in it.</summary>
[Phrase("tell")]
public sealed class SetClip : Action, IOnEnterHandler
{
    [Authored] private List<LocalizedClip> clips = new();

    public void OnEnter(Transition? transition)
    {
        AudioClip? clip = Find(LocalizationManager.CurrentLanguage);
        if (clip == null)
        {
            clip = Find(LocalizationManager.DefaultLanguage);
        }

        if (clip != null)
        {
            ImagesDisplayer.Displayer.IfExists()?.StartPlaying(clip);
        }
    }

    /// <summary>
    /// The first entry for the language decides: if its clip is empty the result is null, even if a
    /// later entry for that language has one.
    /// </summary>
    private AudioClip? Find(Language language) => clips.Find(clip => clip.language == language)?.clip.IfExists();

    [Phrase("{language} {clip}")]
    public sealed class LocalizedClip
    {
        public Language language = Language.English;
        public AudioClip? clip;
    }
}
