using System.Collections.Immutable;
using KX.Engine;

namespace KX;

/// <summary>
/// Finds leaks: objects register when they are made, on any thread, and the developer console lists those still alive.
/// Force a full collection before reading it.
/// </summary>
public sealed class WeakReferenceInfo
{
    private static ImmutableList<WeakReferenceInfo> weakReferences = [];
    private static ImmutableList<WeakReferenceInfo> weakReferencesTemp = [];

    private readonly WeakReference weakReference;
    private readonly Type type;
    private readonly string comment;

    private WeakReferenceInfo(object obj, string comment)
    {
        weakReference = new WeakReference(obj);
        type = obj.GetType();
        this.comment = comment;
    }

    /// <summary>Off by default; then nothing is registered.</summary>
    public static bool enabled { get; set; }

    public static void Register(object? obj, bool withStack, bool withExtraInfo)
    {
        if (!enabled || obj == null) return;
        var comment = withExtraInfo && obj is EngineObject { IsDestroyed: false } ? $"Name: {obj}, " : "";
        if (withStack) comment += Environment.StackTrace;
        ImmutableInterlocked.Update(ref weakReferences, all => all.Add(new(obj, comment)));
    }

    /// <summary>Forgets the objects that are gone.</summary>
    public static void Cleanup()
    {
        ImmutableInterlocked.Update(ref weakReferences, RemoveDead);
        ImmutableInterlocked.Update(ref weakReferencesTemp, RemoveDead);

        static ImmutableList<WeakReferenceInfo> RemoveDead(ImmutableList<WeakReferenceInfo> all)
            => all.RemoveAll(info => !info.weakReference.IsAlive);
    }

    public static int GetCount()
    {
        Cleanup();
        return weakReferences.Count;
    }

    /// <summary>Forgets all objects, but not those that were saved to compare with.</summary>
    public static void Clear() => weakReferences = [];

    /// <summary>The type of each object, with what was noted about it if asked for.</summary>
    public static IReadOnlyList<string> GetAliveTypes(bool withStack)
    {
        Cleanup();
        return weakReferences.ConvertAll(info => withStack && info.comment != ""
            ? $"{info.type.FullName} = {info.comment}"
            : info.type.FullName!);
    }

    /// <summary>Remembers which objects are alive, to compare with later.</summary>
    public static void Save()
    {
        Cleanup();
        weakReferencesTemp = weakReferences;
    }

    /// <summary>For each type whose object count has changed since <see cref="Save"/>: "now-saved=difference".</summary>
    public static Dictionary<string, string> CompareTypenames()
    {
        Cleanup();
        var current = weakReferences.CountBy(info => info.type).ToDictionary();
        var differences = new Dictionary<string, string>();
        foreach (var (type, saved) in weakReferencesTemp.CountBy(info => info.type))
            if (current.TryGetValue(type, out var now) && now != saved)
                differences[type.FullName!] = $"{now}-{saved}={now - saved}";
        return differences;
    }
}
