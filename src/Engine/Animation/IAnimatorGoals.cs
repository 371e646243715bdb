namespace Emberwold.Engine;

/// <summary>A component beside an animator that sets goals for hands, feet and eyes when a layer asks for them.</summary>
public interface IAnimatorGoals
{
    void OnSetGoals(Animator animator, int layer);
}
