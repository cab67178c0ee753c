namespace KX.Engine;

/// <summary>
/// A node, a manager, a record and the like: it has a number of its own and can be destroyed while
/// others still refer to it. Whoever holds one for long asks <see cref="Exists"/> before using it.
/// </summary>
public abstract class EngineObject
{
    private static int lastInstanceId;

    /// <summary>Never 0 and never used again.</summary>
    public int InstanceId { get; private set; } = Interlocked.Increment(ref lastInstanceId);

    public bool IsDestroyed { get; protected set; }

    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] EngineObject? candidate)
        => candidate is { IsDestroyed: false };

    /// <summary>What the original refers to is shared with the copy.</summary>
    protected static T Copy<T>(T original) where T : EngineObject
    {
        var copy = (T)original.MemberwiseClone();
        copy.InstanceId = Interlocked.Increment(ref lastInstanceId);
        return copy;
    }
}
