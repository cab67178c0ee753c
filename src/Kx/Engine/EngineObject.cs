namespace KX.Engine;

/// <summary>
/// Base of nodes, managers, records and the like. It has a unique id, and can be destroyed while others still refer to it: check <see cref="Exists"/>
/// before using one that you have kept.
/// </summary>
public abstract class EngineObject
{
    private static int lastInstanceId;

    /// <summary>Never 0 and never used again.</summary>
    public int InstanceId { get; private set; } = Interlocked.Increment(ref lastInstanceId);

    public bool IsDestroyed { get; protected set; }

    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] EngineObject? candidate)
        => candidate is { IsDestroyed: false };

    /// <summary>Returns a shallow copy with its own id.</summary>
    protected static T Copy<T>(T original) where T : EngineObject
    {
        var copy = (T)original.MemberwiseClone();
        copy.InstanceId = Interlocked.Increment(ref lastInstanceId);
        return copy;
    }
}
