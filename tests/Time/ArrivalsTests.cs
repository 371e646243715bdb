/*
 * Tests work that is prepared on worker threads and taken in by the main thread, and templates
 * that several threads load at once. The first test checks by thread ids which part runs where;
 * the second lets workers load while the test's own thread copies.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class ArrivalsTests : IDisposable
{
    private readonly TestWorld _test = new();

    [Fact]
    public void A_worker_prepares_and_the_main_thread_takes_in_whatever_fails_between()
    {
        Arrivals arrivals = _test.World.GetSystem<Arrivals>();
        int main = Environment.CurrentManagedThreadId;
        var taken = new List<string>();

        // The thread id is read inside the lambda, so it is that of the thread which prepares the
        // arrival.
        Arrival first = arrivals.Add(() => Take("first", Environment.CurrentManagedThreadId));
        Arrival broken = arrivals.Add(() => throw new InvalidOperationException("broken"));
        Arrival last = arrivals.Add(() => Take("last", Environment.CurrentManagedThreadId));
        // Nothing may be taken in before Finish, even if a worker is ready by now.
        Assert.True(arrivals.IsBusy && taken.Count == 0);
        arrivals.Finish();

        Assert.True(first.IsDone && broken.IsDone && last.IsDone && !arrivals.IsBusy);
        // Both steps of one arrival come before those of the next, in the order of adding, and the
        // broken one between them stops neither.
        Assert.Equal(["first", "first", "last", "last"], taken);
        // Only the broken arrival is logged. Taking its error also keeps it from failing the test
        // in Dispose.
        Assert.Single(_test.TakeErrors());

        IEnumerator Take(string name, int worker)
        {
            Assert.NotEqual(main, worker);
            // Take has no yield itself, so its body runs at once on the worker. The body of Steps
            // runs only when the result is stepped through, and so the list is touched by the main
            // thread alone.
            return Steps();

            IEnumerator Steps()
            {
                for (int i = 0; i < 2; i++)
                {
                    Assert.Equal(main, Environment.CurrentManagedThreadId);
                    taken.Add(name);
                    yield return null;
                }
            }
        }
    }

    /// <summary>Templates that contain one another, asked for by many at once while the game copies them.</summary>
    [Fact]
    public async Task Workers_and_the_game_read_and_copy_the_same_templates()
    {
        using var content = new TestContent();
        content.Write("Inner.object", """{ name: "Inner", id: "in", components: [{ $type: "BoxCollider" }] }""");
        for (int i = 0; i < 40; i++)
        {
            content.Write(
                $"Outer{i}.object",
                """{ name: "Outer", children: [{ template: "Inner", id: "a" }, { template: "Inner", id: "b" }] }""");
        }

        Entity inner = Assets.Load<Entity>("Inner")!;
        // Four workers ask for the same 40 names in the same order, so that their requests are
        // likely to meet.
        Task<Entity[]>[] workers = Enumerable.Range(0, 4)
            .Select(_ => Task.Run(() => Enumerable.Range(0, 40).Select(i => Assets.Load<Entity>($"Outer{i}")!).ToArray()))
            .ToArray();
        // A worker that failed counts as completed too, so this loop ends, and the await below
        // brings up its error.
        while (!workers.All(worker => worker.IsCompleted))
        {
            Assert.NotNull(inner.Copy().Get<BoxCollider>());
        }

        Entity[][] found = await Task.WhenAll(workers);
        // Compares entity by entity: for each name, all workers must have got an equal template.
        Assert.All(found, templates => Assert.Equal(found[0], templates));
        Assert.All(found[0], template => Assert.Equal(2, template.GetAllInChildren<BoxCollider>(includeInactive: true).Count));
    }

    public void Dispose() => _test.Dispose();
}
