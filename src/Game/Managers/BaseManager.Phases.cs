using System.Collections;
using KX.Engine;

namespace VL2.Managers;

// How the start-up runs one phase. Called on the registry, a phase goes through all managers.
public abstract partial class BaseManager<T>
{
    public static IEnumerator Init(Action<IManager, float>? onManager, Action? callback)
    {
        (instance as IBaseManager)?.SetCallback(onManager);
        return RunToEnd(instance.Initialize(callback));
    }

    public static IEnumerator InitLate(Action<IManager, float>? onManager, Action? callback)
    {
        (instance as IBaseManager)?.SetCallback(onManager);
        return RunToEnd(instance.InitializeLate(callback));
    }

    public static IEnumerator InitAfterAuthPreBlock(Action? callback)
        => BetweenWaits(manager => manager.InitializeAfterAuthPreBlock(callback));

    public static IEnumerator InitAfterAuthBlock(Action? callback)
        => BetweenWaits(manager => manager.InitializeAfterAuthBlock(callback));

    public static IEnumerator InitAfterAuth(Action? callback)
        => BetweenWaits(manager => manager.InitializeAfterAuth(callback));

    private static IEnumerator BetweenWaits(Func<T, IEnumerator> phase)
    {
        var manager = instance;
        if (manager.GetContinuationTokenAfterAuthWait() is { keepWaiting: true } before) yield return before;
        yield return RunToEnd(phase(manager));
        if (manager.GetContinuationTokenAfterAuthWait() is { keepWaiting: true } after) yield return after;
    }

    /// <summary>
    /// The phase belongs to the manager and ends with it. Whoever waits here must not take a phase that failed or was
    /// stopped for one that is done.
    /// </summary>
    private static IEnumerator RunToEnd(IEnumerator phase)
    {
        var hasEnded = false;
        var routine = RoutineRunner.Start(RunAndTell(), instance);
        if (routine.keepWaiting) yield return routine;
        if (!hasEnded) throw new InvalidOperationException($"A start-up phase of {typeof(T).FullName} broke off");

        IEnumerator RunAndTell()
        {
            yield return phase;
            hasEnded = true;
        }
    }
}
