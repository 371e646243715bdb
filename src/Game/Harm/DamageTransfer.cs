using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>On a collider of somebody's body: hands what it takes to his <see cref="DamageHandler"/>.</summary>
public sealed class DamageTransfer : Component, IDamagable, ITargetProvider
{
    /// <summary>Whose body it is. Without one the nearest handler above is taken.</summary>
    public Entity? TargetObject;

    private DamageHandler? m_TargetDamageHandler;
    private bool isSending;

    public bool IsDead => m_TargetDamageHandler == null || m_TargetDamageHandler.IsDead;

    public TargetScript? Target => m_TargetDamageHandler.IfExists() is ITargetProvider owner ? owner.Target : null;

    public void Damage(DamageInfo damageInfo)
    {
        if (!ComponentEnabled)
        {
            return;
        }

        if (m_TargetDamageHandler != null)
        {
            m_TargetDamageHandler.Damage(damageInfo);
        }
        else
        {
            Damage(damageInfo.Damage);
        }
    }

    /// <summary>Without a handler whoever has a method of this name gets the amount.</summary>
    public void Damage(float damage)
    {
        if (!ComponentEnabled || isSending)
        {
            return;
        }

        if (m_TargetDamageHandler != null)
        {
            m_TargetDamageHandler.Damage(damage);
            return;
        }

        // The message comes back to this component, too.
        isSending = true;
        if (TargetObject != null)
        {
            TargetObject.SendMessage(nameof(Damage), damage);
        }
        else
        {
            Entity.SendMessageToParents(nameof(Damage), damage);
        }

        isSending = false;
    }

    public void Damage(float amount, Transform? source, DamageInfo.DamageType type, TargetScript? provider)
    {
        Damage(new DamageInfo(amount, source, type));
    }

    protected override void OnStarted()
    {
        Collider? collider = Entity.Get<Collider>();
        if (collider == null)
        {
            Log.Error($"Error ({this}) This component requires a collider. Disabling self!", this);
            ComponentEnabled = false;
            return;
        }

        m_TargetDamageHandler = TargetObject != null
            ? TargetObject.GetInChildren<DamageHandler>(includeInactive: true)
            : DamageHandler.GetDamageHandlerOfCollider(collider);
        if (TargetObject == null && m_TargetDamageHandler != null)
        {
            TargetObject = m_TargetDamageHandler.Entity;
        }
    }
}
