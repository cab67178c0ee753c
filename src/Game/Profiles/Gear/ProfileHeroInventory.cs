using VL2.Database;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>
/// A hero's bag, as the player arranges it. It can contain changes that the server hasn't saved yet. <see cref="sync"/> sends them.
/// </summary>
public sealed class ProfileHeroInventory
{
    private readonly UserProfile owner;
    private readonly int heroId;

    /// <summary>The bag as last sent by the server.</summary>
    private HeroInventoryTO serverData = new();

    public ProfileHeroInventory(UserProfile owner, int heroId)
    {
        (this.owner, this.heroId) = (owner, heroId);
        sync = new(this);
    }

    public HeroInventorySync sync { get; }
    public HeroInventoryGrid grid { get; private set; } = new();

    /// <summary>The item in the player's hand, picked up from the bag or the storage; null if there is none.</summary>
    public HeroInventoryItemInfo? held { get; private set; }

    /// <summary>The price of the next cell that the player can buy.</summary>
    public int cellPrice => serverData.cellPrice;

    /// <summary>Whether the worn items differ from those last sent by the server.</summary>
    public bool isDirty => !worn.ToHashSet().SetEquals(confirmedWorn);

    public IEnumerable<WornItem> worn => grid.items.Where(item => !item.isPermanent).Select(item => item.place);

    /// <summary>The worn items as last sent by the server.</summary>
    internal IEnumerable<WornItem> confirmedWorn => serverData.items ?? [];

    private bool isBusy => held != null || sync.isPending || isDirty;

    /// <summary>
    /// Returns how many items of this type are left in the player's storage. Items that another hero has put back count only once the server has
    /// saved the change.
    /// </summary>
    public int CountStored(int clientId)
    {
        var stored = (owner as LocalUser)?.userStorage.GetItemAmountByClientId(clientId) ?? 0;
        var others = owner.heroes.Select(hero => hero.heroInventory).Where(bag => bag != this).Sum(bag => int.Max(0, bag.CountTaken(clientId)));
        return stored - others - CountTaken(clientId) - (held?.clientId == clientId ? 1 : 0);
    }

    /// <summary>Takes an item from the storage into the player's hand.</summary>
    public bool Take(HeroInventoryItemInfo item)
    {
        if (held != null || CountStored(item.clientId) < 1) return false;
        held = item;
        NotifyChanged();
        return true;
    }

    /// <summary>Takes an item from the bag into the player's hand, unless it is permanent.</summary>
    public bool Take(PlacedItem item)
    {
        if (held != null || !grid.Remove(item)) return false;
        held = item.info;
        NotifyChanged();
        return true;
    }

    /// <summary>
    /// Places the item from the player's hand in the bag. If it doesn't fit, it goes to the storage. Items that it displaces go there, too.
    /// </summary>
    public HeroInventoryError Drop(WornItem place)
    {
        if (held == null) return HeroInventoryError.None;
        var item = new PlacedItem(held, place);
        var error = grid.Check(item);
        if (error == HeroInventoryError.None) grid.Place(item);
        CancelDrag();
        return error;
    }

    /// <summary>Moves an item from the storage to free cells of the bag. An artifact replaces a worn artifact of the same type.</summary>
    /// <returns>False if the item couldn't be placed.</returns>
    public bool PutIn(HeroInventoryItemInfo item)
    {
        var rival = grid.FindSameSlot(item);
        var free = from rotation in Enumerable.Range(0, 4)
                   from row in Enumerable.Range(0, HeroInventoryGrid.Rows)
                   from column in Enumerable.Range(0, HeroInventoryGrid.Columns)
                   let piece = new PlacedItem(item, new(item.clientId, row, column, rotation))
                   where grid.Check(piece) == HeroInventoryError.None && grid.FindDisplaced(piece).All(other => other == rival)
                   select piece.place;
        return free.Take(1).ToArray() is [var first] && Take(item) && Drop(first) == HeroInventoryError.None;
    }

    /// <summary>Moves an item from the bag to the storage. The argument may come from an older state of the bag.</summary>
    public void TakeOut(PlacedItem item)
    {
        if (grid.Find(item.uniqueId) is { } piece && Take(piece)) CancelDrag();
    }

    /// <summary>Fills the bag anew so that it brings many stars. Only items for which <paramref name="helps"/> is true are used.</summary>
    public void AutoFill(Predicate<HeroInventoryItemInfo> helps)
    {
        CancelDrag();
        var pieces = grid.items.Where(item => !item.isPermanent).ToArray();
        HeroInventoryItemInfo[] all =
        [
            .. from item in HeroInventoryManager.gear.all.Concat(HeroInventoryManager.forged)
               where helps(item)
               from piece in Enumerable.Repeat(item, int.Max(0, CountStored(item.clientId)))
               select piece,
            .. pieces.Select(item => item.info).Where(item => helps(item)),
        ];
        foreach (var item in pieces) grid.Remove(item);
        foreach (var place in GearOptimizer.Optimize(grid, all, HeroInventoryManager.gear))
            grid.Place(new(HeroInventoryManager.Find(place.clientId)!, place));
        NotifyChanged();
    }

    /// <summary>Moves the item in the player's hand to the storage.</summary>
    public void CancelDrag()
    {
        held = null;
        NotifyChanged();
    }

    /// <summary>
    /// Stores the server's data. The <see cref="grid"/> stays as it is while the player is moving an item, or while changes aren't saved yet.
    /// </summary>
    public void SetData(HeroInventoryTO? data)
    {
        var wasBusy = isBusy;
        serverData = data ?? new();
        if (!wasBusy) Reset();
    }

    /// <summary>Requests the bag from the server again.</summary>
    internal void Reload(Action callback)
        => (owner as LocalUser)?.Refresh(ProfileRequestMask.UserStorage | ProfileRequestMask.HeroInventory | ProfileRequestMask.Heroes, callback);

    /// <summary>
    /// Resets the bag to the one last sent by the server. The player keeps the item in their hand only if the storage has an item of its type.
    /// </summary>
    internal void Reset()
    {
        grid = serverData.Open(heroId, (owner as LocalUser)?.forged);
        if (held != null && CountStored(held.clientId) < 0) held = null;
        NotifyChanged();
    }

    /// <summary>Returns the player's changes since the server last sent the bag.</summary>
    internal HeroInventorySyncRequestTO FindChanges()
    {
        var before = serverData.Open(heroId, (owner as LocalUser)?.forged).items.Where(item => !item.isPermanent).ToArray();
        return new()
        {
            heroId = heroId,
            @out = [.. before.Where(item => !worn.Contains(item.place)).Select(item => (long)item.uniqueId)],
            @in = [.. worn.Except(before.Select(item => item.place))],
        };
    }

    /// <summary>Returns how many more items of this type the hero wears than the server knows of.</summary>
    private int CountTaken(int clientId) => worn.Count(item => item.clientId == clientId) - confirmedWorn.Count(item => item.clientId == clientId);

    private void NotifyChanged() => owner.RaiseCallback(CallbackEventType.HeroInventoryChanged);
}
