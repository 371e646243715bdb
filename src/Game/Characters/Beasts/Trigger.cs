namespace Emberwold;

/// <summary>Tells one part of a creature once that another has done something: that a bite has landed, say.</summary>
public sealed class Trigger
{
    private bool isEngaged;

    public void Engage() => isEngaged = true;

    /// <summary>True once after each <see cref="Engage"/>.</summary>
    public bool TryConsume()
    {
        bool wasEngaged = isEngaged;
        isEngaged = false;
        return wasEngaged;
    }
}
