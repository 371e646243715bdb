namespace Emberwold;

/// <summary>Always a game for one player, who is in charge of it. Code that asks belongs to a game over a network.</summary>
public static class zt_Gameplay
{
    public static bool isMultiplayer;

    private static bool m_IsMaster = true;

    public static bool isMaster
    {
        get => !isMultiplayer || m_IsMaster;
        set
        {
            if (isMultiplayer)
            {
                m_IsMaster = value;
            }
        }
    }
}
