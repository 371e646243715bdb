/*
 * Keeps the level of one need and turns it into a quarter, which drives the icon and the pain.
 * Update, Eat and Burn all go through Set, which clamps the level and lets UpdateState compare
 * quarters. Only a change of quarter touches the icon or the damage routine, which runs on the
 * owning HungryHandler. Init must come before any change of quarter, since it supplies that owner
 * and the icon.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

public sealed partial class HungryHandler
{
    /// <summary>One of the two needs: 0 is full, the maximum is starving.</summary>
    public sealed class Hungry
    {
        [RunTimeOnly] public float hungry;

        [Authored] private Color firstColor = Color.Green;
        [Authored] private Color secondColor = new(1f, 235f / 255f, 4f / 255f);
        [Authored] private Color thirdColor = Color.Red;

        /// <summary>The sign on the HUD.</summary>
        [Authored, UsesName("icon of a need")] private string imageName = "";

        /// <summary>Growth in a second.</summary>
        [Authored] private float hungrySpeed = 1f;
        [Authored] private float maxHungry = 1000f;
        [Authored] private ColorTransition.DamageData yellowStateDamage = new();
        [Authored] private ColorTransition.DamageData redStateDamage = new();

        private HungryHandler m_damageHandler = null!;
        private DamageInfo.DamageType damageType;
        private StatusIcon icon = null!;
        private Routine? damageRoutine;

        public ColorTransition.State State { get; private set; }

        /// <summary>
        /// Relies on the order of the enum: None and Green pass, Yellow and Red don't.
        /// </summary>
        public bool IsSafe => State <= ColorTransition.State.Green;

        /// <summary>What it does to him now.</summary>
        public ColorTransition.DamageData DamageData => State == ColorTransition.State.Red ? redStateDamage : yellowStateDamage;

        /// <summary>
        /// The blows spread over time: damage 3 with a delay of 2 seconds gives 1.5 a second.
        /// </summary>
        public float Harm => IsSafe ? 0f : DamageData.damage / DamageData.delay;

        public void Init(HungryHandler handler, DamageInfo.DamageType type)
        {
            m_damageHandler = handler;
            damageType = type;
            icon = new StatusIcon(imageName);
            UpdateState();
        }

        public void Update(float deltaTime)
        {
            if (hungry < maxHungry)
            {
                Set(hungry + (hungrySpeed * deltaTime));
            }
        }

        public void Eat(float calories) => Set(hungry - calories);

        public void Burn(float calories) => Set(hungry + calories);

        public void Set(float value)
        {
            // Clamped, so a big meal can't store up fullness below 0: eating 300 at a level of 100
            // leaves 0.
            hungry = Math.Clamp(value, 0f, maxHungry);
            UpdateState();
        }

        /// <summary>The options open (true) or close.</summary>
        public void Hide(bool isHidden) => icon.Hide(isHidden);

        /// <summary>Each bound belongs to the quarter below it.</summary>
        private ColorTransition.State FindState()
        {
            // With a maximum of 1000, 250 is still None, 500 still Green and 750 still Yellow;
            // anything above 750 is Red.
            float share = hungry / maxHungry;
            return share <= 0.25f ? ColorTransition.State.None
                : share <= 0.5f ? ColorTransition.State.Green
                : share <= 0.75f ? ColorTransition.State.Yellow
                : ColorTransition.State.Red;
        }

        private void UpdateState()
        {
            ColorTransition.State target = FindState();
            if (target == State)
            {
                return;
            }

            State = target;
            icon.IsShown = target != ColorTransition.State.None;
            icon.Tint = target switch
            {
                ColorTransition.State.Red => thirdColor,
                ColorTransition.State.Yellow => secondColor,
                _ => firstColor,
            };
            if (IsSafe)
            {
                m_damageHandler.StopRoutine(damageRoutine);
                // Cleared so that the next entry into Yellow or Red starts a new routine.
                damageRoutine = null;
            }
            else
            {
                // Going between Yellow and Red keeps the running routine, so blows never come from
                // two at once.
                damageRoutine ??= m_damageHandler.StartRoutine(DealDamage());
            }
        }

        /// <summary>The first blow comes at once.</summary>
        private IEnumerator<Wait> DealDamage()
        {
            Wait delay = Wait.Seconds(DamageData.delay);
            while (true)
            {
                // The damage is read anew for each blow and follows the present quarter, while the
                // delay above was fixed at the start.
                Player.Instance!.DamageHandler.Damage(new DamageInfo(DamageData.damage, null, damageType));
                yield return delay;
            }
        }
    }
}
