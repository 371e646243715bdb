/*
 * Carries a behaviour through its life: prepared, launched, suspended, continued, finished. Each
 * step checks whether the subclass implements the matching interface, calls it if so, and switches
 * the component on or off. Being enabled is also what registers the periodic thinking, so a
 * subclass that overrides the engine callbacks must call the base ones.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// One thing that a creature does. It is enabled while it does it, and begins switched off; what it wants to be told, it says by
/// the interfaces beside this file.
/// </summary>
public abstract class AnimalBehaviour : Component, IAnimalBehaviour
{
    private IUpdatableAnimalBehaviour? thinker;
    private double nextUpdateTime;

    protected Animal? Animal { get; private set; }

    public void Init(Animal animal, IAnimalBehaviour? previousBehaviour)
    {
        // Set before the hook, which may already use it.
        Animal = animal;
        (this as IInitializableAnimalBehaviour)?.InitializeBehaviour(previousBehaviour);
    }

    public void LunchBehaviour()
    {
        nextUpdateTime = 0d;
        // Enabled before the hook, because a behaviour may finish itself in there and must then
        // stay off.
        ComponentEnabled = true;
        (this as IStartAnimalBehaviourHandler)?.StartBehaviour();
    }

    public void DoSuspendBehaviour(IAnimalBehaviour? suspendedBy)
    {
        (this as ISuspendAnimalBehaviourHandler)?.SuspendBehaviour(suspendedBy);
        ComponentEnabled = false;
    }

    public void ContinueBehaviour(Animal animal, IAnimalBehaviour? previousBehaviour)
    {
        nextUpdateTime = 0d;
        (this as IContinueAnimalBehaviourHandler)?.ContinueBehaviour(previousBehaviour);
        ComponentEnabled = true;
    }

    public void Finish()
    {
        (this as IFinishableAnimalBehaviour)?.FinishBehaviour();
        ComponentEnabled = false;
    }

    /// <summary>
    /// Unlike Finish, skips the subclass's hook.
    /// </summary>
    public void Stop() => ComponentEnabled = false;

    protected override void OnCreated()
    {
        thinker = this as IUpdatableAnimalBehaviour;
        ComponentEnabled = false;
    }

    protected override void OnEnabled()
    {
        if (thinker is not null)
        {
            UpdateManager.RegisterUpdateHandler(Think);
        }
    }

    protected override void OnDisabled()
    {
        if (thinker is not null)
        {
            UpdateManager.UnregisterUpdateHandler(Think);
        }
    }

    private void Think()
    {
        if (Time.RealNow >= nextUpdateTime)
        {
            // The result is a delay: 0.5 returned at 100 means the first update from 100.5 on.
            nextUpdateTime = Time.RealNow + thinker!.UpdateBehaviour();
        }
    }
}
