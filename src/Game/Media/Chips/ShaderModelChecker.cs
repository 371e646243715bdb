/*
 * Reads the device's shader level once, on creation, and raises the events from the lowest model
 * to the highest, each with true where the level reaches its threshold and false otherwise.
 */
using Emberwold.Engine;

namespace Emberwold.Utility;

/// <summary>Tells a scene what the graphics device can do, one shader model after the other.</summary>
public sealed class ShaderModelChecker : Component
{
    [Authored] private GameEvent<bool> shaderModel2X = new();
    [Authored] private GameEvent<bool> shaderModel30 = new();
    [Authored] private GameEvent<bool> shaderModel40 = new();
    [Authored] private GameEvent<bool> shaderModel41 = new();
    [Authored] private GameEvent<bool> shaderModel50 = new();

    internal void Tell(int level)
    {
        // Thresholds are the model number times ten: level 40 sends true to the first three and
        // false to 41 and 50.
        shaderModel2X.Raise(level >= 20);
        shaderModel30.Raise(level >= 30);
        shaderModel40.Raise(level >= 40);
        shaderModel41.Raise(level >= 41);
        shaderModel50.Raise(level >= 50);
    }

    protected override void OnCreated() => Tell(SystemInfo.ShaderLevel);
}
