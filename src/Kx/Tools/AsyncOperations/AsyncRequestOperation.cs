using System.Collections;
using Assets.Tools.Utils;
using Tools.AsyncOperations;

/// <summary>
/// A request that runs at most once, however many wait for it: whoever executes it while it is running
/// waits until it is done, and afterwards nothing happens any more.
/// </summary>
public abstract class AsyncRequestOperation : IAsyncOperation, IPoolable, ICommandRoutine
{
    private static long _id;

    public long Id { get; } = ++_id;
    public virtual bool IsDone { get; protected set; }

    /// <summary>An operation with an error does not start.</summary>
    public virtual string Error { get; protected set; } = "";

    /// <summary>Running right now.</summary>
    public bool Active { get; private set; }

    public virtual IEnumerator Execute()
    {
        if (Active) yield return WaitActive();
        if (OnValidate())
        {
            Active = true;
            OnInitialize();
            if (IsIterationActive()) yield return MoveNext();
            IsDone = true;
            OnComplete();
        }
        Active = false;
        IsDone = true;
    }

    public virtual void Release() => OnReset();

    public IEnumerator WaitActive()
    {
        while (!IsDone) yield return null;
    }

    /// <summary>The work itself, step by step.</summary>
    protected virtual IEnumerator MoveNext()
    {
        yield break;
    }

    protected virtual bool OnValidate() => !IsDone && Error == "";
    protected virtual void OnInitialize() { }

    /// <summary>Whether there are any steps to take.</summary>
    protected virtual bool IsIterationActive() => true;

    protected virtual void OnComplete() { }
    protected virtual void OnReset() { }
}
