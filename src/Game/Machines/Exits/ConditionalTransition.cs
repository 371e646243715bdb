/*
 * Decides whether a transition is open by asking its conditions in two stages. Ordinary conditions
 * must all hold first; only then are the secondary ones, such as ExitTime, started and asked.
 * Reading IsSatisfied therefore changes state: it sets or clears WaitingForSecondary and calls
 * InitCondition or OnFailed. OnEnter and OnExit reset that flag, and Update passes on to the
 * conditions.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>
/// Open while all its conditions hold. The cheap ones are asked first, and the first that fails spares the others.
/// </summary>
public class ConditionalTransition : Transition, IConditionalTransition, IOnEnterHandler, IOnUpdateHandler, IOnExitHandler
{
    [Authored] private List<Condition> conditions = new();

    /// <summary>
    /// Sorted at the first look and kept from then on, so conditions belong in the list before that
    /// look.
    /// </summary>
    private Condition[]? _byComplexity;

    /// <summary>Whether all ordinary conditions held at the last look, and the secondary ones have begun to count.</summary>
    public bool WaitingForSecondary { get; private set; }

    public int ConditionsCount => conditions.Count;

    public virtual bool IsSatisfied
    {
        get
        {
            _byComplexity ??= SortByComplexity();
            foreach (Condition condition in _byComplexity)
            {
                // A missing condition counts as one that fails and keeps the transition shut. With
                // an empty list the loop finds nothing to fail, and the transition is open.
                if (condition == null || (condition is not ISecondaryCondition && !condition.IsSatisfied))
                {
                    StopWaiting();
                    return false;
                }
            }

            // Only the step from failing to holding starts the secondary conditions; starting them
            // at each look would hold back an ExitTime for good. Started at second 10 with a time
            // of 2, it holds from second 12.
            if (!WaitingForSecondary)
            {
                foreach (Condition condition in conditions)
                {
                    (condition.IfExists() as ISecondaryCondition)?.InitCondition();
                }

                WaitingForSecondary = true;
            }

            bool holds = true;
            foreach (Condition condition in conditions)
            {
                // The &= doesn't stop at a failure, so each secondary condition is asked at every
                // look that gets this far.
                holds &= condition is not ISecondaryCondition || condition.IsSatisfied;
            }

            return holds;
        }
    }

    public Condition GetCondition(int index) => conditions[index];

    public bool ContainsCondition(Condition condition) => conditions.Contains(condition);

    public virtual Condition? FindCondition(Predicate<Condition> fits)
    {
        return conditions.Find(condition => condition != null && fits(condition));
    }

    public virtual bool IsConditionAllowed(Type type) => typeof(Condition).IsAssignableFrom(type);

    public T? AddCondition<T>()
        where T : Condition
    {
        return AddCondition(typeof(T)) as T;
    }

    public Condition? AddCondition(Type type)
    {
        if (!IsConditionAllowed(type))
        {
            Log.Info("Can't add condition " + type.Name, this);
            return null;
        }

        var made = Owner!.CreateStateMachineObject(type) as Condition;
        if (made != null)
        {
            conditions.Add(made);
        }

        return made;
    }

    public virtual void OnEnter(Transition? transition)
    {
        // Clearing the flag makes the next successful look call InitCondition again, so no start
        // time is carried over from an earlier stay. Secondary conditions get no OnEnter for that
        // reason: they start there.
        WaitingForSecondary = false;
        foreach (Condition condition in conditions)
        {
            if (condition is not ISecondaryCondition)
            {
                (condition.IfExists() as IOnEnterHandler)?.OnEnter(transition);
            }
        }
    }

    public virtual void Update()
    {
        foreach (Condition condition in conditions)
        {
            (condition.IfExists() as IOnUpdateHandler)?.Update();
        }
    }

    public virtual void OnExit(Transition? transition)
    {
        WaitingForSecondary = false;
        foreach (Condition condition in conditions)
        {
            (condition.IfExists() as IOnExitHandler)?.OnExit(transition);
        }
    }

    private void StopWaiting()
    {
        // OnFailed is called once for each wait that breaks off, not at each failing look.
        if (!WaitingForSecondary)
        {
            return;
        }

        WaitingForSecondary = false;
        foreach (Condition condition in conditions)
        {
            (condition.IfExists() as ISecondaryCondition)?.OnFailed();
        }
    }

    /// <summary>Equal ones keep the order in which they were written.</summary>
    private Condition[] SortByComplexity()
    {
        Condition[] sorted = conditions.ToArray();
        for (int i = 1; i < sorted.Length; i++)
        {
            // An insertion sort, because Array.Sort doesn't keep equal entries in order. Costs 2,
            // 0, 1 become 0, 2, 1 and then 0, 1, 2.
            for (int k = i; k > 0 && GetComplexity(sorted[k - 1]) > GetComplexity(sorted[k]); k--)
            {
                (sorted[k - 1], sorted[k]) = (sorted[k], sorted[k - 1]);
            }
        }

        return sorted;

        static int GetComplexity(Condition condition) => condition == null ? 0 : condition.Complexity;
    }
}
