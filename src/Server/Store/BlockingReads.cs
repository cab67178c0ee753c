namespace Server.Store;

/// <summary>
/// Blocking reads. The code of rules and of match rooms is synchronous, so it blocks its thread while it reads other people's documents. A store on
/// this machine answers at once. A store that asks another machine must be able to answer while these threads are blocked. So it uses
/// <see cref="ValueTask{T}.ConfigureAwait"/>, and so does all code between it and the caller.
/// </summary>
internal static class BlockingReads
{
    public static T GetBlocking<T>(this ValueTask<T> task) => task.IsCompletedSuccessfully ? task.Result : task.AsTask().GetAwaiter().GetResult();
}
