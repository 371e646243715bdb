/*
 * Declares the events that Figure's methods are matched to by field name, and ties Run and Wield
 * to states on creation.
 */
namespace Emberwold.Tests;

public sealed class FigureHandler : zt_StateEventHandler
{
    public zt_Activity Run = null!;
    public zt_Activity<int> Wield = null!;
    public zt_Message<float> Hit = null!;
    public zt_Message<string, int> CountOf = null!;
    public zt_Value<float> Health = null!;
    public zt_Attempt Fire = null!;
    public zt_Attempt<object> Add = null!;
    public zt_Message Bare = null!;
    /// <summary>
    /// Constructed here, unlike the other fields; tests subscribe to it by hand.
    /// </summary>
    public m_Activity<int> Apart = new();

    protected override void OnCreated()
    {
        base.OnCreated();
        BindStateToActivity(Run);
        BindStateToActivityOnStart(Wield);
    }
}
