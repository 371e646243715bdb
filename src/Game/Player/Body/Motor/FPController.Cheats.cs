/*
 * Lets console commands set the multipliers for running and jumping while the game runs. The run
 * cheat is tried first, and a command that neither TryRead accepts changes nothing and gets no
 * reply here.
 */
using System;
using System.Globalization;

namespace Emberwold;

public partial class FPController
{
    private void OnCheat(string[] parts, Action<string> reply)
    {
        if (Cheats.TryRead(parts, Cheats.RunSpeedCheat, out float speed))
        {
            speedScaler = speed;
            reply(string.Create(CultureInfo.InvariantCulture, $"The speed scaler changed to {speed}"));
        }
        else if (Cheats.TryRead(parts, Cheats.JumpCheat, out float jump))
        {
            motorJumpForceScaler = jump;
            reply(string.Create(CultureInfo.InvariantCulture, $"The jump scaler changed to {jump}"));
        }
    }
}
