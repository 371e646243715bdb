namespace Emberwold.Performance;

/// <summary>Does less, or less often, the farther away the player is.</summary>
public interface IBehaviourLevelChangeListener
{
    /// <summary>0 beside the player, 5 from 100 m on, unless authored otherwise.</summary>
    void UpdateBehaviour(float rating);
}
