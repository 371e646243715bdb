using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Makes a noise once, when it begins: whoever of certain sides is near enough hears it and goes to look.</summary>
public sealed class SoundMaker : Component
{
    /// <summary>Seconds. Nobody asks for them yet: the noise comes at once.</summary>
    public int delayTime = 1;

    [Authored] private float radius = 40f;
    [Authored] private List<int> teamsThatShouldHear = new();

    protected override void OnStarted()
    {
        ControllerScript.CurrentController.IfExists()?.CreateSound(
            Transform.Position, radius, other => ControllerScript.IsMatchID(teamsThatShouldHear, other));
    }
}
