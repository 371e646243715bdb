namespace Emberwold;

public delegate void zt_TouchesEventHandler(zt_Touch touch);

/// <summary>Whether a button is held, or was just pressed or released, on the screen.</summary>
public delegate bool zt_TouchButtonActionEventHandler(string button, bool hold);

/// <summary>The value of a named axis. Of several subscribers the last one's counts.</summary>
public delegate float zt_RawAxisEventHandler(string axis);
