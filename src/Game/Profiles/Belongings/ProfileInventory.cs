using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Items in one of the player's bags.</summary>
public sealed class ProfileInventory
{
    public ItemTO[] items { get; private set; } = [];

    public void SetItemTOs(ItemTO[]? data) => items = data ?? [];
}
