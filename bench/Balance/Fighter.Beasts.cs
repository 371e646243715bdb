using System;
using System.Linq;

namespace Emberwold.Bench;

/// <content>Against what bites.</content>
internal sealed partial class Fighter
{
    private const double Backwards = 2.1;
    private const double Running = 5.5;
    private const double SecondsOfFlight = 12;

    /// <summary>Metres from which one goes round him, and seconds that it stands there before it comes.</summary>
    private const double Ring = 6;
    private const double Stands = 0.85;

    /// <summary>How long a shot may keep one from striking.</summary>
    private const double Staggers = 0.5;

    /// <summary>How far he is behind one that runs past him, and one that comes at him, in metres.</summary>
    private const double LagPast = 0.4;
    private const double LagBefore = 0.15;

    /// <summary>In steps of 0.05 s, until one side is dead or he has got away. "from" is where they are when he sees them.</summary>
    /// <returns>Seconds.</returns>
    public double FightBeasts(Beast[] pack, bool runs, double from)
    {
        const double Step = 0.05, NearBy = 10;
        Hunter[] hunters = [.. pack.Select(kind => new Hunter(kind, from + (random.NextDouble() * 6),
            from > NearBy ? GetPatience(kind) : 0))];
        _wait = from > NearBy ? 0.5 : 1.5;
        double time = 0;
        for (; time < 240 && !IsDead; time += Step)
        {
            Hunter? nearest = hunters.Where(static hunter => hunter.Health > 0).MinBy(static hunter => hunter.Distance);
            if (nearest is null || (runs && time > SecondsOfFlight))
            {
                break;
            }

            // With a blade he has to stay near.
            double retreat = runs ? Running : nearest.Distance > 9 ? 0
                : Gun.Rounds is not null ? Backwards : nearest.Distance > Gun.Range ? -Backwards : 0;
            if (!runs && nearest.Distance < (Gun.Rounds is null ? Gun.Range + nearest.Kind.Front : Math.Min(Gun.Range, 20)) && IsReady(Step))
            {
                double lag = nearest.IsStriking ? 0 : nearest.IsAttacking ? LagBefore : LagPast;
                double harm = Strike(nearest.Distance, nearest.Kind.Width, nearest.Kind.Height, lag, isAimed: false);
                nearest.Health -= harm;
                if (harm > 0 && time >= nearest.NextFlinch && random.NextDouble() < nearest.Kind.Flinches)
                {
                    nearest.Busy += Staggers;
                    nearest.NextFlinch = time + Draw(nearest.Kind.FlinchPause);
                }
            }

            int attackers = hunters.Count(static hunter => hunter is { Health: > 0, IsAttacking: true });
            foreach (Hunter hunter in hunters)
            {
                if (hunter.Health > 0)
                {
                    Hunt(hunter, Step, retreat, ref attackers);
                }
            }

            Bleed(Step);
        }

        return time;
    }

    private void Hunt(Hunter hunter, double step, double retreat, ref int attackers)
    {
        Beast kind = hunter.Kind;
        hunter.Busy -= step;
        hunter.UntilStep -= step;

        // He walks backwards from what is before him.
        hunter.Distance += hunter.IsBehind ? 0 : retreat * step;
        if (hunter.IsStriking)
        {
            if (hunter.Busy <= 0)
            {
                if (hunter.Distance <= kind.Reach)
                {
                    Take(Draw(kind.Damage), DamageInfo.DamageType.Physical);
                }

                (hunter.IsStriking, hunter.IsAttacking, hunter.IsBehind) = (false, false, false);
                hunter.Busy = kind.Pause + GetPatience(kind);
            }
        }
        else if (hunter.Busy > 0)
        {
            double ring = kind.MostAttackers == int.MaxValue ? kind.Reach : Ring;
            hunter.Distance += Math.Clamp(ring - hunter.Distance, -kind.Speed * step, kind.Speed * step);
        }
        else if (hunter.Distance > kind.StepsFrom && hunter.UntilStep <= 0)
        {
            (hunter.Distance, hunter.IsBehind, hunter.Busy) = (kind.StepsTo, true, kind.StepTime);
            hunter.UntilStep = kind.StepTime + Draw(kind.StepPause);
        }
        else if (hunter.IsAttacking || attackers < kind.MostAttackers)
        {
            attackers += hunter.IsAttacking ? 0 : 1;
            hunter.IsAttacking = true;
            hunter.Distance = Math.Max(0.5, hunter.Distance - (kind.Speed * step));
            if (hunter.Distance <= kind.StrikesFrom)
            {
                (hunter.IsStriking, hunter.Busy) = (true, 0.22 + (0.16 * random.NextDouble()));
            }
        }
    }

    private double GetPatience(Beast kind) => kind.MostAttackers == int.MaxValue ? 0 : Draw(kind.Patience) + Stands;

    private double Draw(RangedFloat range) => range.MinValue + (random.NextDouble() * (range.MaxValue - range.MinValue));

    private sealed class Hunter(Beast kind, double distance, double waits)
    {
        public Beast Kind { get; } = kind;

        public double Health { get; set; } = kind.Health;

        public double Distance { get; set; } = distance;

        /// <summary>Seconds until it does something else.</summary>
        public double Busy { get; set; } = waits;

        public double NextFlinch { get; set; }

        public bool IsAttacking { get; set; }

        public bool IsStriking { get; set; }

        public bool IsBehind { get; set; }

        /// <summary>Seconds until it may step through ash again.</summary>
        public double UntilStep { get; set; }
    }
}
