using System;
using System.Collections.Generic;
using System.Linq;

namespace Emberwold.Bench;

/// <content>Against people with guns.</content>
internal sealed partial class Fighter
{
    /// <summary>What hits him while he looks over his stone, as a part of what hits somebody in the open.</summary>
    private const double OverStone = 0.4;

    /// <summary>And while he stays behind it, once somebody has come round.</summary>
    private const double BehindStone = 0.5;
    private const double SecondsToComeRound = 12;

    /// <summary>In which somebody who was hit doesn't shoot.</summary>
    private const double SecondsOfPain = 4;

    /// <summary>Seconds that he looks over it, and that he stays down.</summary>
    private const double Up = 3;
    private const double Down = 4;

    /// <summary>In steps of 0.1 s, until one side is dead or he has had enough.</summary>
    /// <returns>How many he has shot, and the seconds.</returns>
    public (int Dead, double Seconds) FightPeople(List<Gunman> post, bool hasCover, bool isSurprised, double fleesAt)
    {
        const double Step = 0.1, Flight = 4;
        double distance = 13 + (random.NextDouble() * 10), flight = 0, time = 0;
        double[] health = [.. post.Select(static gunman => (double)gunman.Health)], shootsFrom = new double[health.Length];
        Array.Fill(shootsFrom, isSurprised ? 1 : 2.5);
        _wait = isSurprised ? 2.5 : 0.5;
        for (; time < 300 && !IsDead && flight < Flight && health.Any(static left => left > 0); time += Step)
        {
            bool isUp = !hasCover || time % (Up + Down) < Up;
            bool flees = Health < fleesAt || Gun.Rounds is null;
            flight += flees ? Step : 0;
            double exposed = !hasCover || flees ? 1 : isUp ? OverStone : time > SecondsToComeRound ? BehindStone : 0;
            for (int i = 0; i < health.Length; i++)
            {
                if (health[i] > 0 && time > shootsFrom[i] && random.NextDouble() < post[i].GetHits(distance) * exposed * Step)
                {
                    Take(post[i].GetDamage(distance), DamageInfo.DamageType.Bullet);
                }
            }

            int target = Array.FindIndex(health, static left => left > 0);
            if (IsReady(Step) && isUp && !flees)
            {
                // They have stones, too, and half of them shows.
                double harm = Strike(distance, 0.45, random.NextDouble() < 0.6 ? 0.6 : 1.6, lag: 0.1, isAimed: true);
                health[target] -= harm;
                shootsFrom[target] = harm > 0 ? time + SecondsOfPain : shootsFrom[target];
            }

            Bleed(Step);
        }

        return (health.Count(static left => left <= 0), time);
    }
}
