using System.Collections.Immutable;
using KX.Engine;

namespace KX;

/// <summary>Finds memory leaks: lists the registered objects that are still alive. Force a full garbage collection before reading the list.</summary>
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

    /// <summary>Whether objects are registered. Off by default.</summary>
    public static bool enabled { get; set; }

    public static void Register(object? obj, bool withStack, bool withExtraInfo)
    {
        if (!enabled || obj == null) return;
        var comment = withExtraInfo && obj is EngineObject { IsDestroyed: false } ? $"Name: {obj}, " : "";
        if (withStack) comment += Environment.StackTrace;
        ImmutableInterlocked.Update(ref weakReferences, all => all.Add(new(obj, comment)));
    }

    /// <summary>Removes the objects that no longer exist from both lists.</summary>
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

    /// <summary>Removes all objects from the list, but not from the list that <see cref="Save"/> has made.</summary>
    public static void Clear() => weakReferences = [];

    /// <summary>Returns the type of each object that is still alive, with its comment if requested.</summary>
    public static IReadOnlyList<string> GetAliveTypes(bool withStack)
    {
        Cleanup();
        return weakReferences.ConvertAll(info => withStack && info.comment != ""
            ? $"{info.type.FullName} = {info.comment}"
            : info.type.FullName!);
    }

    /// <summary>Saves the list of objects that are alive now, for <see cref="CompareTypenames"/>.</summary>
    public static void Save()
    {
        Cleanup();
        weakReferencesTemp = weakReferences;
    }

    /// <summary>
    /// Returns "now-saved=difference" for each type with a different number of objects now and in the list that <see cref="Save"/> has made. Objects
    /// that no longer exist count in neither list. Types that are missing in one of the lists are left out.
    /// </summary>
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
