using Emberwold.Engine;

namespace Emberwold;

/// <summary>What the player's load does to him: first his breath comes back slowly, then he is stuck.</summary>
public sealed class WeightHandler
{
    private Player m_player = null!;
    private EnergyHandler m_energyHandler = null!;

    /// <summary>Tells the player's listeners.</summary>
    public delegate void ChangeState(STATE state);

    public enum STATE
    {
        None = 0,
        Overload = 1,
        Stuck = 2,
    }

    public STATE State { get; private set; }

    public void Init(Player player, EnergyHandler energyHandler)
    {
        m_player = player;
        m_energyHandler = energyHandler;
        EventManager.Instance.OnUpdatePlayerItemsWeight += Update;
    }

    public void DeInit() => EventManager.Instance.OnUpdatePlayerItemsWeight -= Update;

    public void Update(float weight)
    {
        if (Bag.Instance.IfExists() is { } inventory)
        {
            // As far above the greatest load as the inventory's warning lies below it.
            float stuckFrom = (2f * inventory.MaxWeight) - inventory.OverloadWeight;
            STATE state = weight <= inventory.MaxWeight ? STATE.None : weight <= stuckFrom ? STATE.Overload : STATE.Stuck;
            if (state != State)
            {
                SetState(state);
            }
        }
    }

    public void SetState(STATE newState)
    {
        bool wasFree = State == STATE.None;
        bool isFree = newState == STATE.None;
        if (wasFree != isFree)
        {
            m_energyHandler.GrowthSpeed += isFree ? 1f : -1f;
        }

        if ((State == STATE.Stuck) != (newState == STATE.Stuck))
        {
            m_player.FPController.SetState(PlayerStates.Stuck, newState == STATE.Stuck);
        }

        State = newState;
        m_player.SendWeightState(newState);
    }
}
