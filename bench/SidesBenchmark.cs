/*
 * Times the activation of 100 characters together with a read of everyone's enemy teams. Each of
 * ten rounds builds a new world, and the shortest time is reported, since disturbances from other
 * programs mostly lengthen a round.
 */
using System;
using System.Diagnostics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.Bench;

/// <summary>What it costs at the beginning of a level that everybody is known to everybody.</summary>
internal sealed class SidesBenchmark : IBenchmark
{
    public void Run(Bench bench)
    {
        const string Name = "sides: 100 characters register";
        if (!bench.IsWanted(Name))
        {
            return;
        }

        GameContent.Open();
        TimeSpan best = TimeSpan.MaxValue;
        for (int round = 0; round < 10; round++)
        {
            var world = new World();
            new Entity("Register").Add<ControllerScript>();
            var crowd = new Entity("Crowd");
            // Switched off while it is filled, so that what activation sets off falls into the
            // timed stretch and not into the building.
            crowd.SetActive(false);
            for (int i = 0; i < 100; i++)
            {
                // Teams 1 to 7 in turn: person 6 is in team 7, person 7 in team 1 again.
                new Entity("Person", crowd).Add<TargetScript>().myTeamID = 1 + (i % 7);
            }

            long start = Stopwatch.GetTimestamp();
            crowd.SetActive(true);
            foreach (Target target in ControllerScript.CurrentController!.currentTargets)
            {
                _ = target.targetScript.enemyTeamsIDs.Count;
            }

            TimeSpan time = Stopwatch.GetElapsedTime(start);
            best = time < best ? time : best;
            world.Shutdown();
        }

        bench.Report(Name, best);
    }
}
