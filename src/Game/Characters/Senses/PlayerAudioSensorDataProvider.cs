/*
 * Works out the player's loudness at a point whenever a sensor asks, from his speed, the distance
 * and whether a shot was just fired. The shot comes in through the HitMaker's event and sets a
 * flag, which the late update clears again. Both subscriptions last only while the component is
 * enabled.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Sensors;

/// <summary>The noise of the player: the faster he moves, the louder. How far away he shoots makes no difference.</summary>
public sealed class PlayerAudioSensorDataProvider : AudioSensorDataProvider
{
    [Authored] private float shootVolume = 10f;
    [Authored] private Curve falloff = Curve.Linear(0f, 1f, 10f, 0f);
    [Authored] private Curve runVolumeBySpeed = Curve.Linear(0f, 0f, 5f, 10f);

    /// <summary>Whether the player has shot in this frame.</summary>
    private bool wasShooting;
    private HitMaker? hitMaker;
    private FPController? characterController;

    public override float GetVolume(Vector3 position)
    {
        if (characterController == null)
        {
            return 0f;
        }

        float distance = Vector3.Distance(Transform.Position, position);
        // With the curves as preset, at 5 metres and speed 2.5 this gives 0.5 * 5 = 2.5, and 12.5
        // if he has just shot.
        return (falloff.Evaluate(distance) * runVolumeBySpeed.Evaluate(characterController.Velocity.Length()))
            + (wasShooting ? shootVolume : 0f);
    }

    protected override void OnEnabled()
    {
        characterController = Entity.Get<FPController>();
        hitMaker = Entity.Get<HitMaker>();
        if (hitMaker != null)
        {
            hitMaker.OnMakeShoot += NoteShot;
        }

        UpdateManager.RegisterLateUpdateHandler(FallSilent);
    }

    protected override void OnDisabled()
    {
        if (hitMaker != null)
        {
            hitMaker.OnMakeShoot -= NoteShot;
        }

        UpdateManager.UnregisterLateUpdateHandler(FallSilent);
    }

    private void NoteShot(ShotSegment segment) => wasShooting = true;

    /// <summary>
    /// Runs in the late update, so that whoever asks during the update after a shot still hears it.
    /// </summary>
    private void FallSilent() => wasShooting = false;
}
