using System.Collections;

namespace Tools;

public static class CoroutineTools
{
    /// <summary>
    /// Runs the routine and all it yields to the end at once. No frame passes meanwhile:
    /// a routine that waits for one never ends.
    /// </summary>
    public static void WaitCoroutine(IEnumerator? enumerator)
    {
        if (enumerator == null) return;
        var iterator = new CoroutineIterator();
        iterator.Initialize(enumerator);
        while (iterator.MoveNext()) { }
    }

    /// <summary>One step of the routine at a time, each giving the value that <paramref name="awaiterFunc"/> has after it.</summary>
    public static IEnumerator<T> WaitCoroutine<T>(IEnumerator enumerator, Func<T> awaiterFunc)
    {
        var iterator = new CoroutineIterator();
        iterator.Initialize(enumerator);
        while (!iterator.IsDone)
        {
            iterator.MoveNext();
            yield return awaiterFunc();
        }
    }
}
