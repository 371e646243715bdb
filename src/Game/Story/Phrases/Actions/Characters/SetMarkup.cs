using System.Globalization;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>
/// How much dearer than their worth things are with a trader. One who isn't in the level has it from the next save on.
/// </summary>
[Phrase("ask {charactedId} for {markup} times the price")]
public sealed class SetMarkup : Action, IOnEnterHandler
{
    /// <summary>Without one, whoever the machine belongs to.</summary>
    [Authored, UsesName("person")] private StringVariable? charactedId;
    [Authored] private FloatVariable? markup;

    public void OnEnter(Transition? transition)
    {
        if (markup == null)
        {
            Log.Error("Markup can't be null", this);
            return;
        }

        float value = markup.FloatValue;
        CharacterNames.Change(charactedId, this, npc => npc.Markup = value, id =>
        {
            Log.Info($"Markup change saved for {id}. New markup is {value.ToString(CultureInfo.InvariantCulture)}");
            PlayerSaveManager.AddSave(id + " markup", value);
        });
    }
}
