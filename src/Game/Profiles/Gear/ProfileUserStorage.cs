using VL2.Database;
using VL2.ServerApi;
using static VL2.ServerApi.UserItemStorageTO;

namespace VL2.Profiles;

/// <summary>Equipment that no hero wears, and how much of it the player hasn't seen yet.</summary>
/// <param name="findWorn">Finds what heroes wear, as the server has last said: whoever takes that off gets nothing new.</param>
public sealed class ProfileUserStorage(BinDataRaw memory, Func<IEnumerable<WornItem>> findWorn)
{
    /// <summary>How many pieces of each kind there were before, worn or not.</summary>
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

    /// <summary>When the number of such pieces has last changed, in milliseconds since 1970; 0 for pieces that aren't there.</summary>
    public long GetTime(int clientId) => Array.Find(items, item => item.clientId == clientId).changeTs;

    /// <summary>How many items of that kind the player hasn't seen yet.</summary>
    public int GetNewCount(int clientId) => (int)memory.Get(GetKey(clientId));

    /// <param name="fits">Which kinds count, such as those that one hero can wear.</param>
    public int GetNewCounter(Predicate<int>? fits = null)
        => items.Where(item => fits?.Invoke(item.clientId) ?? true).Sum(item => GetNewCount(item.clientId));

    /// <summary>Remembers that the player has seen the new pieces.</summary>
    public void ResetNewState(Predicate<int> fits)
    {
        foreach (var item in items)
            if (GetNewCount(item.clientId) > 0 && fits(item.clientId)) memory.Set(GetKey(item.clientId), 0);
    }

    /// <summary>
    /// Marks pieces of a kind as new, or fewer of them: what somebody wears already, or has made something else of, isn't new any more.
    /// </summary>
    private void MarkNew(int kind, int more)
    {
        var (before, now) = (GetNewCount(kind), int.Min(GetNewCount(kind) + more, GetItemAmountByClientId(kind)));
        if (now != before) memory.Set(GetKey(kind), now);
    }

    private static string GetKey(int clientId) => $"Inventory.New.{clientId}";
}
