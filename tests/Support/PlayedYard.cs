using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>The test yard with the player in it, his keys in the test's hand and time running at a chosen frame rate.</summary>
internal sealed class PlayedYard : IDisposable
{
    private readonly ShippedWorld _test = new();
    private readonly float _frame;

    public PlayedYard(float framesPerSecond = 60f)
    {
        _frame = 1f / framesPerSecond;
        _test.World.Scenes.Load("TestYard");
        Run(0.2f);
        Hub.Register(this);
    }

    public static Player Player => Emberwold.Player.Instance!;

    public static FPPlayerEventHandler Hub => Player.FPPlayer;

    public static FPController Motor => Player.FPController;

    public static FPCamera Eyes => Player.FPCamera;

    public static Vector3 Place => Player.Transform.Position;

    public List<float> Landings { get; } = new();

    public List<float> Knocks { get; } = new();

    public InputState Input => _test.World.Input;

    /// <summary>Puts him somewhere, looking at a yaw, and lets him come to rest.</summary>
    public void Put(float x, float y, float z, float yaw)
    {
        Motor.SetPosition(new Vector3(x, y + 0.03f, z));
        Eyes.SetRotation(new Vector2(0f, yaw));
        Run(0.5f);
        Landings.Clear();
    }

    /// <summary>Runs for a time and looks in after each frame.</summary>
    public void Run(float seconds, Action? look = null)
    {
        for (int i = (int)MathF.Round(seconds / _frame); i > 0; i--)
        {
            _test.Run(1, _frame);
            look?.Invoke();
        }
    }

    /// <summary>Holds keys for a time.</summary>
    public void Hold(float seconds, Action? look, params ReadOnlySpan<Key> keys)
    {
        foreach (Key key in keys)
        {
            Input.Press(key, down: true);
        }

        Run(seconds, look);
        foreach (Key key in keys)
        {
            Input.Press(key, down: false);
        }
    }

    public void Hold(float seconds, params ReadOnlySpan<Key> keys) => Hold(seconds, null, keys);

    public IReadOnlyList<string> TakeErrors() => _test.TakeErrors();

    public void Dispose() => _test.Dispose();

    private void OnMessage_FallImpact(float impact) => Landings.Add(impact);

    private void OnMessage_HeadImpact(float impact) => Knocks.Add(impact);
}
