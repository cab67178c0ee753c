using VL2.Database;
using VL2.ServerApi;
using static VL2.ServerApi.UserItemStorageTO;

namespace VL2.Profiles;

/// <summary>The equipment that no hero wears, and how many of these items are new to the player.</summary>
/// <param name="findWorn">
/// Returns the items that heroes wear according to the server. They are counted, too, so that an item isn't marked as new when a hero takes it off.
/// </param>
public sealed class ProfileUserStorage(BinDataRaw memory, Func<IEnumerable<WornItem>> findWorn)
{
    /// <summary>The number of items of each type at the last update, worn or not.</summary>
    private Dictionary<int, int>? owned;

    public UserItemTO[] items { get; private set; } = [];

    public void SetData(UserItemStorageTO? data)
    {
        items = data?.items ?? [];
        var before = owned;
        owned = findWorn().CountBy(item => item.clientId).ToDictionary();
        foreach (var item in items) owned[item.clientId] = owned.GetValueOrDefault(item.clientId) + item.count;
        if (before != null) foreach (var (kind, count) in owned) MarkNew(kind, int.Max(0, count - before.GetValueOrDefault(kind)));
    }

    public int GetItemAmountByClientId(int clientId) => Array.Find(items, item => item.clientId == clientId).count;

    /// <summary>When an item of this type was last added to the storage, in milliseconds since 1970; 0 if there are none.</summary>
    public long GetTime(int clientId) => Array.Find(items, item => item.clientId == clientId).changeTs;

    /// <summary>Returns how many items of this type the player hasn't seen yet.</summary>
    public int GetNewCount(int clientId) => (int)memory.Get(GetKey(clientId));

    /// <param name="fits">Selects the types of items to count, such as those that one hero can wear; null for all.</param>
    public int GetNewCounter(Predicate<int>? fits = null)
        => items.Where(item => fits?.Invoke(item.clientId) ?? true).Sum(item => GetNewCount(item.clientId));

    /// <summary>Marks new items as seen.</summary>
    public void ResetNewState(Predicate<int> fits)
    {
        foreach (var item in items)
            if (GetNewCount(item.clientId) > 0 && fits(item.clientId)) memory.Set(GetKey(item.clientId), 0);
    }

    /// <summary>Adds to the number of new items of a type. The result is never higher than the number of these items in the storage.</summary>
    private void MarkNew(int kind, int more)
    {
        var (before, now) = (GetNewCount(kind), int.Min(GetNewCount(kind) + more, GetItemAmountByClientId(kind)));
        if (now != before) memory.Set(GetKey(kind), now);
    }

    private static string GetKey(int clientId) => $"Inventory.New.{clientId}";
}
