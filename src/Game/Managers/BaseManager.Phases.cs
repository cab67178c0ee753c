using System.Collections;
using KX;

namespace VL2.Managers;

// Each Init method runs one phase of the start-up for this manager. Called on Managers, the registry, it runs the phase for all managers.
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

    public static IEnumerator InitAfterAuthPreBlock(Action? callback) => RunToEnd(instance.InitializeAfterAuthPreBlock(callback));

    public static IEnumerator InitAfterAuthBlock(Action? callback) => RunToEnd(instance.InitializeAfterAuthBlock(callback));

    public static IEnumerator InitAfterAuth(Action? callback) => RunToEnd(instance.InitializeAfterAuth(callback));

    /// <summary>
    /// Runs a phase as a coroutine that belongs to the manager. Throws if the phase has failed or was stopped, because the caller would otherwise
    /// take it for completed.
    /// </summary>
    private static IEnumerator RunToEnd(IEnumerator phase)
    {
        var hasEnded = false;
        var routine = Coroutines.Run(RunPhase(), instance);
        if (routine.keepWaiting) yield return routine;
        if (!hasEnded) throw new InvalidOperationException($"A start-up phase of {typeof(T).FullName} broke off");

        IEnumerator RunPhase()
        {
            yield return phase;
            hasEnded = true;
        }
    }
}
