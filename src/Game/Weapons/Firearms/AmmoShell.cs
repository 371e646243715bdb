/*
 * Each call copies the case to the port, gives it the player's velocity, then pushes it out and,
 * if a spin is set, turns it; without a case or a port nothing happens.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Throws out the empty case of each shot, which then looks after itself; see <see cref="zt_Shell"/>.</summary>
public sealed class AmmoShell
{
    [Authored] private Entity? shell;

    /// <summary>The port. Cases leave along its forward axis.</summary>
    [Authored] private Transform? ejectSpawnPoint;
    [Authored] private float ejectPower = 0.2f;
    [Authored] private float ejectSpin;

    public void Eject(Vector3 playerVelocity)
    {
        if (shell == null || ejectSpawnPoint == null)
        {
            return;
        }

        WeaponCamera? camera = WeaponCamera.Instance;
        // With a weapon camera the port's position is converted by it; without one it is used as
        // it stands.
        Vector3 place = camera == null ? ejectSpawnPoint.Position : camera.FindInWorld(ejectSpawnPoint.Position);
        RigidBody? body = zt_Utility.Instantiate(shell, place, ejectSpawnPoint.Rotation).Get<RigidBody>();
        if (body == null)
        {
            Log.Error($"The case '{shell.Name}' has no rigid body", shell);
            return;
        }

        // The case starts with the player's motion, so the push is relative to him even while he
        // runs.
        body.Velocity = playerVelocity;
        body.AddImpulse(ejectSpawnPoint.Forward * ejectPower);
        if (ejectSpin > 0f)
        {
            // Random angles scaled by the spin; a share above 0.5 reverses them.
            Vector3 spin = Angles.FromRotation(Chance.Effects.Rotation) * ejectSpin;
            body.AddTorque(body.Transform.DirectionToWorld(Chance.Effects.Share > 0.5f ? -spin : spin));
        }
    }
}
