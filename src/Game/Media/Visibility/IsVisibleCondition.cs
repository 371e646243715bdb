using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>
/// Holds while the player's camera can see a ball round this object, whatever stands between. For makers of levels: see
/// BeastYard.
/// </summary>
public sealed class IsVisibleCondition : ConditionBehaviour
{
    [Authored] private bool inverse;
    [Authored] private float radius = 1f;

    private OcclusionCheckListener? listener;

    public override int Complexity => 100;

    public override bool IsSatisfied => listener.IfExists() is { IsVisible: true } != inverse;

    protected override void OnCreated()
    {
        listener = Entity.Add<OcclusionCheckListener>();
        listener.Radius = radius;
    }
}
