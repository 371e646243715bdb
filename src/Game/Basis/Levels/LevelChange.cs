using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The change of level that is under way, if any: whoever asks whether a level is loading is answered here.</summary>
/// <remarks>
/// Whoever begins a change leads it, and ends it by <see cref="SceneLoadManager.End"/>, at the latest when he goes himself. The
/// menu leads the way into a game; a save that the <see cref="ApplicationManager"/> plays meanwhile is a part of that way.
/// </remarks>
public static class LevelChange
{
    public static Component? Leader { get; private set; }

    public static LevelPhase Phase { get; private set; }

    public static bool IsUnderWay => Phase != LevelPhase.None;

    /// <summary>The loading screen is up.</summary>
    public static bool IsHidden => Phase is LevelPhase.Loading or LevelPhase.Awake;

    /// <summary>Waits until the level is whole. If it is, the routine goes on at once.</summary>
    public static Wait Settled => Wait.For(WaitUntilSettled());

    /// <summary>Waits until another change of level may begin.</summary>
    public static Wait Over => Wait.For(WaitUntilOver());

    public static bool IsLedBy(Component component) => ReferenceEquals(Leader, component);

    /// <summary>Makes this component the leader, unless the new load is a part of another's way.</summary>
    internal static void Begin(Component component)
    {
        if (!IsHidden)
        {
            Leader = component;
        }

        Phase = LevelPhase.Loading;
    }

    /// <summary>Goes on to the next phase, which <see cref="SceneLoadManager"/> knows.</summary>
    internal static void Reach(LevelPhase phase) => Phase = phase;

    internal static void End()
    {
        Leader = null;
        Phase = LevelPhase.None;
    }

    private static IEnumerator<Wait> WaitUntilSettled()
    {
        while (Phase == LevelPhase.Loading)
        {
            yield return Wait.NextFrame;
        }
    }

    private static IEnumerator<Wait> WaitUntilOver()
    {
        while (IsUnderWay)
        {
            yield return Wait.NextFrame;
        }
    }
}
