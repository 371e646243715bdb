using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>Has a person look at the player while he has nothing else to look at. For makers of levels: see PartsYard.</summary>
public sealed class PlayerTargetLookAtProvider : Component
{
    [Authored] private RotateToAimGunScript? behaviour;

    protected override void OnStarted()
    {
        Player? player = Player.Instance;
        if (behaviour != null && player != null)
        {
            behaviour.LookTarget = player.FPCamera.Transform;
        }
    }
}
