using System.Collections;
using KX.Engine;

namespace KX;

/// <summary>
/// Work spread over frames, run by <see cref="Coroutines"/>. It can yield null to continue in the next frame, a <see cref="WaitObject"/> (such as
/// another routine) to wait for it, or an IEnumerator to run that first.
/// </summary>
public sealed class Routine : WaitObject
{
    private readonly Stack<IEnumerator> nested = new();
    private WaitObject? wait;
    private int lastFrame = -1;
    private bool ended;

    internal Routine(IEnumerator steps, EngineObject? host)
    {
        this.host = host;
        nested.Push(steps);
    }

    /// <summary>The routine ends together with this object.</summary>
    internal EngineObject? host { get; }

    public override bool keepWaiting => !ended;

    public void Stop() => ended = true;

    /// <summary>Runs the next step, at most once per frame. An error ends only this routine.</summary>
    internal void Step()
    {
        if (host is { IsDestroyed: true }) Stop();
        if (ended || lastFrame == Frame.Number) return;
        lastFrame = Frame.Number;
        try
        {
            if (wait is not { keepWaiting: true }) Advance();
        }
        catch (Exception error)
        {
            Stop();
            Log.Error($"A coroutine of {host?.ToString() ?? "no object"} failed", error);
        }
    }

    private void Advance()
    {
        while (!ended)
        {
            var steps = nested.Peek();
            if (!steps.MoveNext())
            {
                nested.Pop();
                if (nested.Count == 0) Stop();
            }
            else if (steps.Current is IEnumerator inner)
            {
                nested.Push(inner);
            }
            else
            {
                wait = steps.Current as WaitObject;
                return;
            }
        }
    }
}
