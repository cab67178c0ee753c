using System.Collections.Concurrent;

namespace VL2.Database;

/// <summary>
/// Finds records by their classes, in the order of their names, on any thread. Some records exist only in A/B tests: they are hidden from players who
/// take no part in those.
/// </summary>
/// <param name="isForEverybody">Whether the same records are found for everybody: then those of A/B tests never are.</param>
public sealed class RecordIndex(IEnumerable<DatabaseItemBase> records, bool isForEverybody = false)
{
    private readonly DatabaseItemBase[] records =
        [.. records.Where(record => record.id != 0).OrderBy(record => record.name, StringComparer.Ordinal)];
    private readonly ConcurrentDictionary<Type, Array> byClass = [];

    public IEnumerable<T> Get<T>(Func<T, bool>? predicate) where T : class
        => GetAll<T>().Where(record => IsVisible((DatabaseItemBase)(object)record) && predicate?.Invoke(record) != false);

    private T[] GetAll<T>() where T : class
        => (T[])byClass.GetOrAdd(typeof(T), _ => records.OfType<T>().ToArray());

    private bool IsVisible(DatabaseItemBase record)
    {
        var groups = isForEverybody ? null : IPlayerGroups.current;
        return (!record.splitTestCheck || groups?.HasAnySplitTest(record.splitTest ?? "") == true)
            && (!record.testVariantCheck || groups?.IsIn(record.testVariant) == true);
    }
}

/// <summary>Tells in which A/B tests the player takes part: some records exist only for some players.</summary>
public interface IPlayerGroups
{
    bool IsIn(TestVariantMask variants);

    bool HasAnySplitTest(string splitTest);

    /// <summary>The groups of whoever has signed in. Before that the records of all tests are hidden.</summary>
    static IPlayerGroups? current { get; set; }
}
