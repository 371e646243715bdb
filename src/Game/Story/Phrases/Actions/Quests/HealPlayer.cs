using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.QuestSystem;

[Phrase("heal player")]
public sealed class HealPlayer : Action, IOnEnterHandler
{
    private const float FullHealth = 100f;

    [Authored] private bool heal = true;
    [Authored] private bool removeRadiation = true;
    [Authored] private bool removeBleeding = true;
    [Authored] private bool removePoison = true;

    public void OnEnter(Transition? transition)
    {
        Player player = Player.Instance!;
        if (heal)
        {
            player.DamageHandler.SetCurrentHealth(FullHealth);
        }

        if (removeRadiation)
        {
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
