using System;
using Emberwold.AI;
using Emberwold.Decorations;
using Emberwold.Engine;
using Emberwold.Sensors;

namespace Emberwold.Bench;

/// <summary>What bites, by the numbers of its template.</summary>
internal sealed class Beast
{
    /// <summary>From how near the hound strikes: it runs into him, and nobody steps back from that.</summary>
    private const float UpClose = 0.5f;

    private static readonly RangedFloat s_none = new(0f, 1f);

    public Beast(Entity template)
    {
        Name = template.Name;
        Loot = Loot.Of(template);
        NavigationAgent agent = template.Get<NavigationAgent>()!;
        Width = agent.Radius;
        Height = agent.Height * 0.75f;
        if (template.TryGet(out MonsterAI? kindled))
        {
            Health = template.Get<Destructable>()!.Read<float>("maxHealth");
            Damage = new RangedFloat(0f, 1000f, kindled.Read<float>("damage"), kindled.Read<float>("damage"));
            Speed = agent.Speed + kindled.Read<float>("presuitAdditionalSpeed");
            Reach = kindled.Read<float>("attackDistance");
            StrikesFrom = Reach * UpClose;
            Pause = kindled.Read<float>("minimumAttackDelay");
            Sight = template.GetInChildren<VisualSensor>(includeInactive: true)!.Read<float>("radius");
            return;
        }

        AnimalAttackSomeone attack = template.Get<AnimalAttackSomeone>()!;
        Health = template.Get<AnimalHealth>()!.CurrentHealth;
        Damage = attack.Read<RangedFloat>("damage");
        Speed = attack.Read<float>("attackMovingSpeed");
        Reach = attack.Read<float>("attackRadius");
        StrikesFrom = Reach * attack.Read<float>("strikeShare");
        Pause = attack.Read<float>("delayAfterAttack");
        MonsterSensors sensors = template.Get<MonsterSensors>()!;
        Sight = sensors.Read<float>("normalViewRadius");
        Front = sensors.Read<Transform>("viewPosition").Position.Z - template.Transform.Position.Z;
        AnimalTakeDamage wounds = template.Get<AnimalTakeDamage>()!;
        Flinches = wounds.Read<float>("playAnimationChance");
        FlinchPause = wounds.Read<RangedFloat>("hitDelay");
        if (template.TryGet(out TeleportAttack? steps))
        {
            StepsFrom = steps.Read<float>("minTeleportDistance");
            StepsTo = Math.Abs(steps.Read<float>("teleportShift"));
            StepTime = steps.Read<float>("delayBeforeTeleport") + steps.Read<float>("delayAfterTeleport");
            StepPause = steps.Read<RangedFloat>("delayBetweenteleports");
        }

        if (template.TryGet(out CirclingAttack? circling))
        {
            MostAttackers = circling.Read<int>("mostAttackers");
            Patience = circling.Read<RangedFloat>("patience");
        }
    }

    public string Name { get; }

    public float Health { get; }

    public RangedFloat Damage { get; }

    public float Speed { get; }

    public float Sight { get; }

    /// <summary>How far a strike hurts, and from where one begins.</summary>
    public float Reach { get; }

    public float StrikesFrom { get; }

    /// <summary>How far its head is before its middle. All other distances are to that.</summary>
    public float Front { get; }

    /// <summary>How often a hit makes it twitch, and for how long none does so again.</summary>
    public float Flinches { get; }

    public RangedFloat FlinchPause { get; } = s_none;

    public float Pause { get; }

    /// <summary>So many of a pack are at somebody while the others go round him.</summary>
    public int MostAttackers { get; } = int.MaxValue;

    /// <summary>Seconds for which it goes round him, at first and after each strike.</summary>
    public RangedFloat Patience { get; } = s_none;

    /// <summary>Who is farther away finds it behind him, and so near.</summary>
    public float StepsFrom { get; } = float.MaxValue;

    public float StepsTo { get; }

    /// <summary>How long such a step takes, and until the next.</summary>
    public float StepTime { get; }

    public RangedFloat StepPause { get; } = s_none;

    /// <summary>Of what one shoots at, from before it.</summary>
    public float Width { get; }

    public float Height { get; }

    public Loot? Loot { get; }
}
