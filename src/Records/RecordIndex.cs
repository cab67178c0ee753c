using System.Collections.Concurrent;

namespace VL2.Database;

/// <summary>
/// Finds records by class, in the order of their names. Thread-safe. Some records exist only in A/B tests, and are hidden from players who don't take
/// part.
/// </summary>
/// <param name="isForEverybody">Whether everybody finds the same records. Then the records of A/B tests are always hidden.</param>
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
        var groups = isForEverybody ? null : ISplitTestGroups.current;
        return (!record.splitTestCheck || groups?.HasAnySplitTest(record.splitTest ?? "") == true)
            && (!record.testVariantCheck || groups?.IsIn(record.testVariant) == true);
    }
}

/// <summary>The A/B tests in which the player takes part. Some records exist only for some players.</summary>
public interface ISplitTestGroups
{
    bool IsIn(TestVariantMask variants);

    bool HasAnySplitTest(string splitTest);

    /// <summary>The groups of the player on this machine. While this is null, the records of all tests are hidden.</summary>
    static ISplitTestGroups? current { get; set; }
}
