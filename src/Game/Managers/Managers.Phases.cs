/*
 * Runs the five start-up phases through one shared coroutine, Run. The phases differ only in the
 * states they set, the manager method they start and whether they report progress. Run starts the
 * managers in the order of the list, waits for their callbacks, and only then sets the final
 * state.
 */
using System.Collections;
using System.Diagnostics;
using KX;
using KX.Engine;

namespace VL2.Managers;

// The phases of the start-up. Each runs the coroutines of all managers one after the other, and ends when all have called back.
public sealed partial class Managers
{
    private const float ShareOfOnePhase = 0.5f; // the reported progress covers only the first two phases

    public override IEnumerator Initialize(Action? callback)
        => Run(State.Initializing, State.Initialized, (manager, done) => manager.Initialize(done), callback, progress: 0);

    public override IEnumerator InitializeLate(Action? callback)
        => Run(State.LateInitializing, State.LateInitialized, (manager, done) => manager.InitializeLate(done), callback,
            progress: ShareOfOnePhase);

    public override IEnumerator InitializeAfterAuthPreBlock(Action? callback)
        => Run(State.AfterAuthPreBlockInitializing, State.AfterAuthPreBlockInitialized,
            (manager, done) => manager.InitializeAfterAuthPreBlock(done), callback);

    public override IEnumerator InitializeAfterAuthBlock(Action? callback)
        => Run(State.AfterAuthBlockInitializing, State.AfterAuthBlockInitialized,
            (manager, done) => manager.InitializeAfterAuthBlock(done), callback);

    /// <summary>
    /// Settings.Apply sets the language from State.AfterAuth on, so already while this phase runs.
    /// </summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
        => Run(State.AfterAuth, State.Complete, (manager, done) => manager.InitializeAfterAuth(done), callback);

    private IEnumerator Run(State during, State after, Func<IManager, Action, IEnumerator> start, Action? callback,
        float? progress = null, [System.Runtime.CompilerServices.CallerMemberName] string phase = "")
    {
        state = during;
        var begin = Stopwatch.GetTimestamp();
        var reports = new List<AsyncRequestOperation>();
        // By index, since a phase can add more managers.
        for (var i = 0; i < list.Count; i++)
        {
            var manager = list[i];
            // With 4 managers, the third (i = 2) reports 0 + 0.5 * 2 / 4 = 0.25 in the first phase
            // and 0.75 in the second.
            if (progress != null) onManager?.Invoke(manager, progress.Value + ShareOfOnePhase * i / list.Count);
            reports.Add(new());
            yield return start(manager, reports[^1].Complete);
        }
        // A callback may come after its coroutine has ended, so one that is missing keeps the
        // phase from ending.
        yield return AsyncRequestOperation.WaitAll(reports);
        Log.Info($"Managers [{phase}] {Stopwatch.GetElapsedTime(begin).TotalMilliseconds:0}ms");
        // Set before the callback, so that code called there already sees the phase as finished.
        state = after;
        callback?.Invoke();
    }
}
