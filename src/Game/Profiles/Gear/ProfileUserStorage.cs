using VL2.ServerApi;
using static VL2.ServerApi.UserItemStorageTO;

namespace VL2.Profiles;

/// <summary>Equipment that no hero wears, and how much of it the player hasn't seen yet.</summary>
public sealed class ProfileUserStorage(BinDataRaw memory)
{
    private bool isKnown;

    public UserItemTO[] items { get; private set; } = [];

    public void SetData(UserItemStorageTO? data)
    {
        var before = items;
        items = data?.items ?? [];
        if (isKnown) foreach (var item in items) MarkNew(item, Array.Find(before, old => old.clientId == item.clientId).count);
        isKnown = true;
    }

    public int GetItemAmountByClientId(int clientId) => Array.Find(items, item => item.clientId == clientId).count;

    /// <summary>When it has changed last, in milliseconds since 1970; 0 for what isn't there.</summary>
    public long GetTime(int clientId) => Array.Find(items, item => item.clientId == clientId).changeTs;

    /// <summary>How many items of that kind the player hasn't seen yet.</summary>
    public int GetNewCount(int clientId) => (int)memory.Get(GetKey(clientId));

    /// <param name="fits">Only for these kinds, such as those that one hero can wear.</param>
    public int GetNewCounter(Predicate<int>? fits = null)
        => items.Where(item => fits?.Invoke(item.clientId) ?? true).Sum(item => GetNewCount(item.clientId));

    /// <summary>The player has seen them.</summary>
    public void ResetNewState(Predicate<int> fits)
    {
        foreach (var item in items)
            if (GetNewCount(item.clientId) > 0 && fits(item.clientId)) memory.Set(GetKey(item.clientId), 0);
    }

    private void MarkNew(UserItemTO item, int before)
    {
        if (item.count > before) memory.Set(GetKey(item.clientId), item.count - before);
    }

    private static string GetKey(int clientId) => $"Inventory.New.{clientId}";
}
