using System.Collections;
using KX.Engine;

namespace KX;

/// <summary>
/// Something that is done later: a call to a server, a question to the player, work on another thread. A routine yields <see cref="WaitActive"/>, and
/// goes on in the frame in which it is done. Each is for one time.
/// </summary>
public class AsyncRequestOperation
{
    private Task? end;

    /// <summary>An operation that lasts until somebody calls <see cref="Complete"/>.</summary>
    public AsyncRequestOperation() { }

    public AsyncRequestOperation(Task work) => work.ContinueWith(End, TaskContinuationOptions.ExecuteSynchronously);

    public bool IsDone => Volatile.Read(ref end) != null;

    /// <summary>What has gone wrong, if anything has.</summary>
    public Exception? Error => end?.Exception?.GetBaseException();

    /// <summary>Whoever reports twice counts once.</summary>
    public void Complete() => End(Task.CompletedTask);

    /// <summary>What has gone wrong is thrown here.</summary>
    public IEnumerator WaitActive()
    {
        while (!IsDone) yield return null;
        end!.GetAwaiter().GetResult();
    }

    /// <summary>Goes on when the last of them is done.</summary>
    public static IEnumerator WaitAll(IEnumerable<AsyncRequestOperation> operations)
    {
        foreach (var operation in operations) yield return operation.WaitActive();
    }

    protected void End(Task work)
    {
        if (Interlocked.CompareExchange(ref end, work, null) == null) Application.Wake();
    }

    protected TWork GetWork<TWork>() where TWork : Task => end as TWork ?? throw new InvalidOperationException("It isn't done yet");
}

/// <summary>An operation that brings something.</summary>
public sealed class AsyncRequestOperation<T> : AsyncRequestOperation
{
    /// <param name="request">Asks for it, and calls back.</param>
    public AsyncRequestOperation(Action<Action<T>> request) => request(answer => End(Task.FromResult(answer)));

    public AsyncRequestOperation(Task<T> work) : base(work) { }

    /// <summary>Once it is done.</summary>
    public T answer => GetWork<Task<T>>().GetAwaiter().GetResult();
}
