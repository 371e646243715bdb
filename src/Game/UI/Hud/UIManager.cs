namespace Emberwold;

/// <summary>What the player sees of the game's state while he plays.</summary>
public partial class UIManager : Singleton<UIManager>
{
    /// <summary>The line of notices, as it was written last.</summary>
    public string Notice { get; private set; } = "";

    public void ShowText(string msg) => Notice = msg;
}
