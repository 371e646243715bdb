namespace Emberwold.Engine;

/// <summary>A state that plays now. Time counts passes, so it never loses an event between two loops.</summary>
internal struct StatePlay
{
    public int State;
    public double Passes;
    public bool IsOn;

    /// <summary>Just entered: an event at the very start counts, too.</summary>
    public bool IsFresh;
}
