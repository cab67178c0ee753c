namespace KX.Engine;

/// <summary>
/// Base class of nodes, managers, records and the like. Each object has a unique id. An object can be destroyed while there are still references to
/// it, so check <see cref="Exists"/> before you use a reference that you have stored.
/// </summary>
public abstract class EngineObject
{
    private static int lastInstanceId;

    /// <summary>Never 0, and different for each object.</summary>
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
