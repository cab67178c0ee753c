namespace Server.Store;

/// <summary>
/// Blocking reads. The code of rules and of match rooms is synchronous, so it blocks its thread while it reads other people's documents. A store on
/// this machine answers at once. One that asks another machine must not need the blocked threads for the answer, and neither must any code in
/// between. So all of it uses <see cref="ValueTask{T}.ConfigureAwait"/>.
/// </summary>
internal static class BlockingReads
{
    public static T GetBlocking<T>(this ValueTask<T> task) => task.IsCompletedSuccessfully ? task.Result : task.AsTask().GetAwaiter().GetResult();
}
