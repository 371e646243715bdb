using System.Collections.Generic;
using System.Numerics;
using Emberwold.Decorations;
using Emberwold.Engine;
using Emberwold.Sensors;

namespace Emberwold;

/// <summary>
/// A body that is nothing but a target: it blinks when it is hit, tumbles when it is dead, and is looked at once it lies
/// still. For makers of levels: see Range.
/// </summary>
public sealed class Enemy : Component, IDestroyable
{
    private const float Push = 10f;

    [Authored] private Image? hpView;
    [Authored] private float hp = 100f;

    private float maxHp;
    private DamageField? damageField;
    private ViewField? viewField;
    private RigidBody m_rigidbody = null!;
    private BlinkController blinkController = null!;

    public bool Dead => hp <= 0f;

    public GameEvent<DecorationDamage>? OnDestroyed => null;

    public GameEvent<DecorationDamage>? OnDamage => null;

    /// <summary>A shot tells its direction as the position, and so pushes; a blast tells nothing.</summary>
    public void GetDamage(float damage, Vector3 position, DamageSensorDataProvider? dataProvider)
    {
        if (Dead)
        {
            return;
        }

        hp -= damage;
        if (hpView != null)
        {
            hpView.FillAmount = hp / maxHp;
        }

        m_rigidbody.AddForce(position * (damage * Push));
        if (Dead)
        {
            StartRoutine(ComeToRest());
        }
        else
        {
            blinkController.Blink();
        }
    }

    protected override void OnStarted()
    {
        maxHp = hp;
        damageField = Entity.GetInChildren<DamageField>();
        viewField = Entity.GetInChildren<ViewField>();
        m_rigidbody = Entity.Get<RigidBody>()!;
        blinkController = new BlinkController(Entity.GetInChildren<MeshRenderer>()!, this);
        SwitchViewField(false);
    }

    private IEnumerator<Wait> ComeToRest()
    {
        do
        {
            yield return Wait.PhysicsStep;
        }
        while (!m_rigidbody.IsAsleep);

        m_rigidbody.IsKinematic = true;
        SwitchViewField(true);
        if (damageField != null)
        {
            damageField.Deactivate();
        }
    }

    private void SwitchViewField(bool isOn)
    {
        if (viewField != null)
        {
            viewField.Trigger.ComponentEnabled = isOn;
        }
    }

    /// <summary>Half a second of red, and no other before it is over.</summary>
    private sealed class BlinkController(MeshRenderer m_meshRenderer, Enemy enemy)
    {
        private const float Length = 0.5f;

        private bool blinkNow;

        public void Blink()
        {
            if (!blinkNow)
            {
                enemy.StartRoutine(TurnRed());
            }
        }

        private IEnumerator<Wait> TurnRed()
        {
            blinkNow = true;
            Material material = m_meshRenderer.GetOwnMaterial();
            Color color = material.Color;
            material.Color = Color.Red;
            yield return Wait.Seconds(Length);
            material.Color = color;
            blinkNow = false;
        }
    }
}
