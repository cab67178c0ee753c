using System.Collections;
using KX.Engine;

namespace KX;

// Routines that need more than a step per frame: real waits, or as many steps at once as there is time for.
public sealed partial class Coroutines
{
    /// <summary>For a routine that waits for others or for a <see cref="WaitObject"/>.</summary>
    public static Routine RunPersistent(IEnumerator coroutine) => RoutineRunner.Start(coroutine, instance);

    public static Routine RunPersistent(IEnumerator coroutine, Action? onComplete)
    {
        return RunPersistent(RunThenCall());

        IEnumerator RunThenCall()
        {
            yield return coroutine;
            onComplete?.Invoke();
        }
    }

    public static void Stop(Routine? coroutine) => coroutine?.Stop();

    /// <summary>
    /// Runs the routine without waiting for frames, but pauses for one when a step takes longer than <paramref name="lr"/>
    /// allows. A routine it yields runs beside it; a wait object costs one frame, whatever it waits for.
    /// </summary>
    public static void RunImmediately(IEnumerator ienum, LongrunTimer? lr)
    {
        Run(StepThrough());

        IEnumerator StepThrough()
        {
            while (ienum.MoveNext())
            {
                if (ienum.Current is WaitObject)
                {
                    yield return null;
                    continue;
                }
                if (lr?.ShouldPause() == true) yield return null;
                lr?.Reset();
                if (ienum.Current is IEnumerator inner) RunImmediately(inner, lr);
            }
        }
    }
}
