/*
 * Restores health and takes away radiation, bleeding and poison when the node is entered. Four
 * independent flags choose the parts: they start as yes, so the bare phrase heals everything,
 * while each longer phrase turns three off and leaves one.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.QuestSystem;

/// <summary>Of all harm, or of one kind of it.</summary>
[MenuLocation("Player/Heal player")]
[Phrase("heal player")]
[Phrase("heal player of wounds", Sets = "removeRadiation: no, removeBleeding: no, removePoison: no")]
[Phrase("heal player of radiation", Sets = "heal: no, removeBleeding: no, removePoison: no")]
[Phrase("heal player of bleeding", Sets = "heal: no, removeRadiation: no, removePoison: no")]
[Phrase("heal player of poison", Sets = "heal: no, removeRadiation: no, removeBleeding: no")]
public sealed class HealPlayer : Action, IOnEnterHandler
{
    private const float FullHealth = 100f;

    [Authored] private bool heal = true;
    [Authored] private bool removeRadiation = true;
    [Authored] private bool removeBleeding = true;
    [Authored] private bool removePoison = true;

    public void OnEnter(Transition? transition)
    {
        // Needs a player to exist at the moment the node is entered.
        Player player = Player.Instance!;
        if (heal)
        {
            player.DamageHandler.SetCurrentHealth(FullHealth);
        }

        if (removeRadiation)
        {
            // The largest float exceeds any amount there could be, so the present one needn't be
            // read first; bleeding and poison below do the same.
            player.RadiationHandler.Deradiate(float.MaxValue);
        }

        if (removeBleeding)
        {
            player.BleedingHandler.RemoveBleeding(float.MaxValue);
        }

        if (removePoison)
        {
            player.ToxicityHandler.Detoxicate(float.MaxValue);
        }
    }
}
