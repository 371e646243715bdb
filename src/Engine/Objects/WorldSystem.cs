namespace Emberwold.Engine;

/// <summary>
/// A part of the engine layer that takes its turn in every frame: physics, navigation, animation, interface, drawing.
/// Made by <see cref="World.GetSystem{T}"/>; systems run by their order.
/// </summary>
public abstract class WorldSystem
{
    protected World World { get; private set; } = null!;

    /// <summary>Lower ones run first within each turn.</summary>
    protected internal virtual int Order => 0;

    /// <summary>At the head of the frame, before start hooks: input and pointer events.</summary>
    protected internal virtual void OnInput()
    {
    }

    /// <summary>At each physics step, after the components' step hooks: the simulation and its contacts.</summary>
    protected internal virtual void OnStep()
    {
    }

    /// <summary>Before the per-frame hooks: navigation agents move, then animators advance.</summary>
    protected internal virtual void OnMotion()
    {
    }

    /// <summary>After routines, before the late hooks: poses and inverse kinematics.</summary>
    protected internal virtual void OnPose()
    {
    }

    /// <summary>After the late hooks: layout, visibility, drawing, sound.</summary>
    protected internal virtual void OnDraw()
    {
    }

    /// <summary>Before the objects of the old scene are destroyed.</summary>
    protected internal virtual void OnSceneEnding()
    {
    }

    /// <summary>After the new scene's creation and enable hooks, before its start hooks.</summary>
    protected internal virtual void OnSceneLoaded()
    {
    }

    protected internal virtual void OnShutdown()
    {
    }

    protected virtual void OnAttached()
    {
    }

    internal void Attach(World world)
    {
        World = world;
        OnAttached();
    }
}
