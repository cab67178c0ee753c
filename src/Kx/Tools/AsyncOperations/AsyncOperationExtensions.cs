using System.Collections;
using KX;

namespace Tools.AsyncOperations;

public static class AsyncOperationExtensions
{
    /// <summary>Runs the routines side by side until all have ended, be it with an error. Needs frames to pass.</summary>
    public static IEnumerator WaitAll(this IEnumerable<IEnumerator> operations)
    {
        var running = operations.Select(Coroutines.RunPersistent).ToList();
        while (running.Exists(routine => routine.keepWaiting)) yield return null;
    }
}
