namespace Server.Store;

/// <summary>
/// Rules decide in one go, and so do the rooms of matches. What they need of other people on the way they read here, and hold their thread meanwhile.
/// A store on this machine has its answer at once. One that asks another machine must answer without the threads that wait for it, and so must
/// whatever stands between: with <see cref="ValueTask{T}.ConfigureAwait"/>.
/// </summary>
internal static class BlockingReads
{
    public static T GetBlocking<T>(this ValueTask<T> task) => task.IsCompletedSuccessfully ? task.Result : task.AsTask().GetAwaiter().GetResult();
}
