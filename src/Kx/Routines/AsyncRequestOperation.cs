using System.Collections;
using KX.Engine;

namespace KX;

/// <summary>
/// Asynchronous work, such as a call to a server or a question to the player. A routine yields <see cref="WaitActive"/> to wait for it.
/// </summary>
public class AsyncRequestOperation
{
    private Task? end;

    /// <summary>Creates an operation that lasts until <see cref="Complete"/> is called.</summary>
    public AsyncRequestOperation() { }

    public AsyncRequestOperation(Task work) => work.ContinueWith(End, TaskContinuationOptions.ExecuteSynchronously);

    public bool IsDone => Volatile.Read(ref end) != null;

    /// <summary>The exception if the operation has failed, otherwise null.</summary>
    public Exception? Error => end?.Exception?.GetBaseException();

    /// <summary>Further calls have no effect.</summary>
    public void Complete() => End(Task.CompletedTask);

    /// <summary>Waits until the operation is done. Throws if it has failed.</summary>
    public IEnumerator WaitActive()
    {
        while (!IsDone) yield return null;
        end!.GetAwaiter().GetResult();
    }

    /// <summary>Waits until all operations are done. Throws if one of them has failed.</summary>
    public static IEnumerator WaitAll(IEnumerable<AsyncRequestOperation> operations)
    {
        foreach (var operation in operations) yield return operation.WaitActive();
    }

    protected void End(Task work)
    {
        if (Interlocked.CompareExchange(ref end, work, null) == null) Application.RequestFrame();
    }

    protected TWork GetWork<TWork>() where TWork : Task => end as TWork ?? throw new InvalidOperationException("It isn't done yet");
}

/// <summary>An operation with a result.</summary>
public sealed class AsyncRequestOperation<T> : AsyncRequestOperation
{
    /// <param name="request">Starts the work. The work has to pass its result to the given callback.</param>
    public AsyncRequestOperation(Action<Action<T>> request) => request(answer => End(Task.FromResult(answer)));

    public AsyncRequestOperation(Task<T> work) : base(work) { }

    /// <summary>The result. Throws if the operation has failed, or isn't done yet.</summary>
    public T answer => GetWork<Task<T>>().GetAwaiter().GetResult();
}
