using System.Collections;
using KX.Engine;

namespace KX;

// Routines that call back after a while. Those named Run... start at once.
public sealed partial class Coroutines
{
    /// <summary>Started in an update, it calls back after the updates of the next frame.</summary>
    public static IEnumerator WaitForNextFrame(Action? callback) => WaitForFrames(callback, 2);

    public static IEnumerator WaitForNextFrame<T>(T state, Action<T>? callback)
        => WaitForNextFrame(() => callback?.Invoke(state));

    /// <summary>Calls back after so many yields: with 1, started in an update, after the updates of the same frame.</summary>
    public static IEnumerator WaitForFrames(Action? callback, int count)
    {
        for (var i = 0; i < count; i++) yield return null;
        callback?.Invoke();
    }

    /// <summary>In game time.</summary>
    public static IEnumerator WaitForSeconds(float time) => WaitForSeconds(null, time);

    public static IEnumerator WaitForSeconds(Action? callback, float time)
    {
        for (var waited = 0f; waited < time;)
        {
            waited += Frame.DeltaTime;
            yield return null;
        }
        callback?.Invoke();
    }

    public static IEnumerator RunNextFrame(Action? callback, EngineObject? tag = null) => Run(WaitForNextFrame(callback), tag);

    public static IEnumerator RunNextFrame<T>(T state, Action<T>? callback) => Run(WaitForNextFrame(state, callback));

    public static IEnumerator RunWaitFrames(Action? callback, int frames) => Run(WaitForFrames(callback, frames));

    public static IEnumerator RunWaitSeconds(Action? callback, float seconds, EngineObject? tag = null)
        => Run(WaitForSeconds(callback, seconds), tag);
}
