/*
 * Measures the small framework calls that game code makes constantly: messages, values, attempts
 * and activities of a character's handler, update handlers, and timers. The three parts run one
 * after the other in one world, and each prepares its objects before timing so that only the calls
 * count. Hub and Body form a minimal character for the first part: the hub declares the events,
 * and the body answers them through methods matched by name.
 */
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>What every other part of the game calls many times a frame.</summary>
internal sealed class FrameworkBenchmark : IBenchmark
{
    private int _count;

    public void Run(Bench bench)
    {
        if (!bench.IsWanted("framework"))
        {
            return;
        }

        // The preset in Body gives its component type as text, so the types of this assembly are
        // made known before the character is built.
        TypeNames.AddAssembly(typeof(FrameworkBenchmark).Assembly);
        var world = new World();
        MeasureHandler(bench);
        MeasureUpdates(bench, world);
        MeasureTimers(bench, world);
        world.Shutdown();
    }

    private static void MeasureHandler(Bench bench)
    {
        var root = new Entity("Player");
        // The entity is off while the two components are added, so they start together and the hub
        // can find the body.
        root.SetActive(false);
        Hub hub = root.Add<Hub>();
        root.Add<Body>();
        root.SetActive(true);
        float sum = 0f;
        bench.Measure("framework: 1,000 calls through a character's handler", () =>
        {
            // 200 rounds of five calls make the 1,000 in the name; whoever adds a call has to
            // change the rounds too.
            for (int i = 0; i < 200; i++)
            {
                hub.Hit.Send(1f);
                sum += hub.Health.Get();
                hub.Health.Set(sum);
                hub.Fire.Try();
                hub.Run.TryStart(false);
            }
        });

        bench.Measure("framework: 1,000 changes of a state with its preset", () =>
        {
            for (int i = 0; i < 500; i++)
            {
                hub.Run.Start();
                hub.Run.Stop();
            }
        });
    }

    private void MeasureUpdates(Bench bench, World world)
    {
        UpdateManager.Init();
        var counters = new Counter[60];
        for (int i = 0; i < counters.Length; i++)
        {
            counters[i] = new Counter();
            UpdateManager.RegisterUpdateHandler(counters[i].Count);
        }

        bench.Measure("framework: a frame of 60 update handlers", () => world.RunFrame(0.001f));
        foreach (Counter counter in counters)
        {
            // This makes a new delegate, but delegates with the same target and method are equal,
            // so the registered one is found. Without the removal the 60 handlers would also run
            // in the timers' frames.
            UpdateManager.UnregisterUpdateHandler(counter.Count);
        }
    }

    private void MeasureTimers(Bench bench, World world)
    {
        // One delegate and the handles are made once and used again in each round, so their
        // creation isn't measured.
        Timer.Callback call = () => _count++;
        var handles = new Timer.Handle[500];
        for (int i = 0; i < handles.Length; i++)
        {
            handles[i] = new Timer.Handle();
        }

        bench.Measure("framework: 500 timers, scheduled and called", () =>
        {
            foreach (Timer.Handle handle in handles)
            {
                Timer.In(0f, call, handle);
            }

            // The walk over the list begins anew in the frame after the one that ended it.
            world.RunFrame(0.001f);
            world.RunFrame(0.001f);
        });
    }

    private sealed class Counter
    {
        private int _calls;

        public void Count() => _calls++;
    }

    private sealed class Hub : zt_StateEventHandler
    {
        /// <summary>
        /// These fields are filled by the base class. The part after the underscore in Body's
        /// methods, such as OnMessage_Hit, has to match a field's name here, so rename both
        /// together.
        /// </summary>
        public zt_Activity Run = null!;
        public zt_Message<float> Hit = null!;
        public zt_Value<float> Health = null!;
        public zt_Attempt Fire = null!;

        protected override void OnCreated()
        {
            base.OnCreated();
            // Comes after the base call, before which Run is still null.
            BindStateToActivity(Run);
        }
    }

    private sealed class Body : zt_Component
    {
        public float Speed = 1f;
        public int Steps = 2;
        public bool CanSwim = true;
        private float _health;

        private float OnValue_Health
        {
            get => _health;
            set => _health = value;
        }

        protected override void OnCreated()
        {
            // Added before the base call, so that the state is in the list when the base class
            // sets up. Its text changes Speed alone and leaves Steps and CanSwim out.
            States.Add(new zt_State("Body", "Run", null, new TextAsset { Text = "ComponentType Body\nSpeed 5" }));
            base.OnCreated();
        }

        private void OnMessage_Hit(float force) => _health -= force;

        private bool OnAttempt_Fire() => true;

        private bool CanStart_Run() => true;
    }
}
