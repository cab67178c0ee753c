namespace VL2.Database;

/// <summary>
/// Opens a hidden map of the campaign after victories on other maps. It can also keep further maps closed until the hidden map is won.
/// </summary>
public struct HiddenMap
{
    /// <summary>The hidden map, by its index among the maps of the campaign.</summary>
    public int index;

    /// <summary>
    /// The indexes of the maps that have to be won first: all or any of them. If this is null, the hidden map is open from the beginning.
    /// </summary>
    public int[]? needToCompleteIndexes;
    public CompleteType completeType;

    /// <summary>While the hidden map is open but not won, no way leads on from the maps that had to be won.</summary>
    public bool blockNeighbours;

    /// <summary>While the hidden map is open but not won, no way leads on from any map.</summary>
    public bool blockAllNodes;

    public enum CompleteType
    {
        All,
        Any,
    }

    /// <summary>Whether the hidden map is open, but not won yet.</summary>
    /// <param name="isCompleted">Returns whether the map with this index is won.</param>
    public readonly bool IsActive(Func<int, bool> isCompleted) => !isCompleted(index) && (needToCompleteIndexes == null
        || (completeType == CompleteType.All ? Array.TrueForAll(needToCompleteIndexes, index => isCompleted(index))
            : Array.Exists(needToCompleteIndexes, index => isCompleted(index))));

    /// <summary>Whether the event, while it is active, closes the ways that lead on from a map.</summary>
    public readonly bool Blocks(int from) => blockAllNodes || (blockNeighbours && needToCompleteIndexes?.Contains(from) == true);
}
