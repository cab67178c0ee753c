using System.Collections;
using KX;
using KX.Engine;
using VL2.Managers;
using Registry = VL2.Managers.Managers;

namespace Game.Tests.Managers;

public sealed class ManagersTests : IDisposable
{
    private static readonly List<string> events = [];
    private readonly CapturedLog log;

    public ManagersTests()
    {
        Registry.Register(false);
        events.Clear();
        log = new();
    }

    public void Dispose() => log.Dispose();

    [Fact]
    public void InitPhasesRunManagersInOrderAndReportProgress()
    {
        Quick.Register(false);
        Slow.Register(false);

        Run(Registry.Init(Progress, () => events.Add($"{Registry.GetState()}")));
        Run(Registry.InitLate(Progress, () => events.Add($"{Registry.GetState()}")));

        Assert.Equal(["Quick 0", "Quick", "Slow 0.25", "Slow asks", "Slow has its answer", "Initialized", "Quick 0.5", "Slow 0.75",
            "LateInitialized"],
            events);

        static void Progress(IManager manager, float progress) => events.Add($"{manager.GetType().Name} {progress}");
    }

    [Fact]
    public void AManagerThatWaitsForAnAnswerHoldsUpThePhaseButNotTheNextManager()
    {
        Slow.Register(false);
        Quick.Register(false);

        Run(Registry.Init(null, () => events.Add("done")));

        Assert.Equal(["Slow asks", "Quick", "Slow has its answer", "done"], events);
    }

    [Fact]
    public void FailedInitPhaseDoesntCountAsDone()
    {
        Broken.Register(false);
        Run(Sequence());
        Assert.Empty(events);
        Assert.Contains(log.lines, line => line.level == LogLevel.Error);

        static IEnumerator Sequence()
        {
            yield return Registry.Init(null, null);
            events.Add("went on");
        }
    }

    [Fact]
    public void AManagerUsedBeforeItsRegistrationIsMadeOnceWithAWarning()
    {
        Assert.Same(Unexpected.instance, Unexpected.instance);
        Unexpected.Register(false);

        Assert.Equal([(LogLevel.Warning, $"Auto-Registered Manager {typeof(Unexpected).FullName}. In general it may cause stuck on loading.")],
            log.lines);
        Assert.False(Unexpected.IsRegistered());
        Registry.UpdateTick(1);
        Assert.Equal(["tick"], events);
    }

    [Fact]
    public void AfterACleanUpNewManagersTakeThePlaceOfTheOld()
    {
        Quick.Register(false);
        var (registry, old) = (Registry.instance, Quick.instance);

        Registry.CleanUp();
        Quick.Register(false);

        Assert.True(old.IsDestroyed);
        Assert.NotSame(old, Quick.instance);
        Assert.Same(registry, Registry.instance);
        Assert.Empty(log.lines);
    }

    /// <summary>
    /// A landscape that is still being painted requests managers during a clean-up. A manager that was dropped then would never be loaded again.
    /// </summary>
    [Fact]
    public void AManagerRequestedDuringACleanUpStaysRegistered()
    {
        Unexpected.Register(false);
        Curious.Register(false);

        Registry.CleanUp();
        Unexpected.Register(false);
        Registry.UpdateTick(1);

        Assert.Equal(["tick"], events);
    }

    private static void Run(IEnumerator steps)
    {
        Coroutines.Run(steps);
        Step(20);
    }

    private static void Step(int frames)
    {
        for (; frames > 0; frames--)
        {
            Frame.Advance(0.02f);
            Coroutines.Step();
        }
    }

    private sealed class Quick : BaseManager<Quick>
    {
        public override IEnumerator Initialize(Action? callback)
        {
            events.Add("Quick");
            return base.Initialize(callback);
        }
    }

    /// <summary>A manager whose coroutine ends at once, but whose callback comes later.</summary>
    private sealed class Slow : BaseManager<Slow>
    {
        public override IEnumerator Initialize(Action? callback)
        {
            events.Add("Slow asks");
            Coroutines.RunNextFrame(() => Coroutines.RunNextFrame(() =>
            {
                events.Add("Slow has its answer");
                callback?.Invoke();
            }));
            yield break;
        }
    }

    private sealed class Broken : BaseManager<Broken>
    {
        public override IEnumerator Initialize(Action? callback) => throw new InvalidOperationException("broken");
    }

    private sealed class Unexpected : BaseManager<Unexpected>
    {
        public override void UpdateTick(float deltaTime) => events.Add("tick");
    }

    private sealed class Curious : BaseManager<Curious>
    {
        protected override void OnDestroy() => _ = Unexpected.instance;
    }
}
