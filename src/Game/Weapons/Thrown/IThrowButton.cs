namespace Emberwold;

/// <summary>What the thrower asks of its button on the screen.</summary>
public interface IThrowButton
{
    bool IsInSafeZone { get; }

    /// <summary>It has been pushed for long enough.</summary>
    bool StartThrow { get; }

    /// <summary>Whether the button is held.</summary>
    bool Wait { get; }

    void SetSafeZoneState(bool state);
}
