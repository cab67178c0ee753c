using VL2.Database;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>
/// A hero's bag, as the player arranges it. An item is in the bag, in the player's hand, or in the storage. The contents of the storage are always
/// calculated from the rest, so that no item can get lost. <see cref="sync"/> saves the arrangement on the server.
/// </summary>
public sealed class ProfileHeroInventory
{
    private readonly UserProfile owner;
    private readonly int heroId;

    /// <summary>The bag as last sent by the server.</summary>
    private HeroInventoryTO told = new();

    public ProfileHeroInventory(UserProfile owner, int heroId)
    {
        (this.owner, this.heroId) = (owner, heroId);
        sync = new(this);
    }

    public HeroInventorySync sync { get; }
    public HeroInventoryGrid grid { get; private set; } = new();

    /// <summary>The item in the player's hand; null if it is empty.</summary>
    public HeroInventoryItemInfo? held { get; private set; }

    /// <summary>The price of the next cell that the player can buy.</summary>
    public int cellPrice => told.cellPrice;

    /// <summary>Whether there are changes that the server doesn't know of yet.</summary>
    public bool isDirty => !worn.ToHashSet().SetEquals(toldWorn);

    public IEnumerable<WornItem> worn => grid.items.Where(item => !item.isPermanent).Select(item => item.place);

    /// <summary>What the hero wears according to the server's last answer.</summary>
    internal IEnumerable<WornItem> toldWorn => told.items ?? [];

    private bool isBusy => held != null || sync.isOnWay || isDirty;

    /// <summary>
    /// Returns how many of these items are in the player's storage. Items that another hero has taken out are subtracted at once, but items put back
    /// count only when the server has saved the change.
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
        Tell();
        return true;
    }

    /// <summary>Takes an item from the bag into the player's hand, unless it is permanent.</summary>
    public bool Take(PlacedItem item)
    {
        if (held != null || !grid.Remove(item)) return false;
        held = item.info;
        Tell();
        return true;
    }

    /// <summary>
    /// Places the item from the player's hand. Items that it displaces go to the storage. If the item itself doesn't fit, it goes to the storage,
    /// too.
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

    /// <summary>Places an item where it displaces no other item. Only an artifact that can't be worn together with it may be displaced.</summary>
    /// <returns>False if the item couldn't be placed.</returns>
    public bool PutIn(HeroInventoryItemInfo item)
    {
        var rival = grid.FindRival(item);
        var free = from rotation in Enumerable.Range(0, 4)
                   from row in Enumerable.Range(0, HeroInventoryGrid.Rows)
                   from column in Enumerable.Range(0, HeroInventoryGrid.Columns)
                   let piece = new PlacedItem(item, new(item.clientId, row, column, rotation))
                   where grid.Check(piece) == HeroInventoryError.None && grid.FindInWay(piece).All(other => other == rival)
                   select piece.place;
        return free.Take(1).ToArray() is [var first] && Take(item) && Drop(first) == HeroInventoryError.None;
    }

    /// <summary>Moves an item from the bag to the storage. The argument may come from an older state of the bag.</summary>
    public void TakeOut(PlacedItem item)
    {
        if (grid.Find(item.uniqueId) is { } piece && Take(piece)) CancelDrag();
    }

    /// <summary>
    /// Fills the bag again with items for which <paramref name="helps"/> is true, so that they bring many stars. All other items go to the storage.
    /// </summary>
    public void LayWell(Predicate<HeroInventoryItemInfo> helps)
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
        foreach (var place in GearSearch.Lay(grid, all, HeroInventoryManager.gear))
            grid.Place(new(HeroInventoryManager.Find(place.clientId)!, place));
        Tell();
    }

    /// <summary>Moves the item in the player's hand to the storage.</summary>
    public void CancelDrag()
    {
        held = null;
        Tell();
    }

    /// <summary>Stores the server's data. While the player is arranging items, the bag keeps its contents until the server has saved them.</summary>
    public void SetData(HeroInventoryTO? data)
    {
        var wasBusy = isBusy;
        told = data ?? new();
        if (!wasBusy) Reset();
    }

    /// <summary>Requests the bag from the server again.</summary>
    internal void AskAnew(Action callback)
        => (owner as LocalUser)?.Refresh(ProfileRequestMask.UserStorage | ProfileRequestMask.HeroInventory | ProfileRequestMask.Heroes, callback);

    /// <summary>Resets the bag to the server's last state. The item in the player's hand stays there only if the storage contains it.</summary>
    internal void Reset()
    {
        grid = told.Open(heroId, (owner as LocalUser)?.forged);
        if (held != null && CountStored(held.clientId) < 0) held = null;
        Tell();
    }

    /// <summary>Returns the changes since the server's last state.</summary>
    internal HeroInventorySyncRequestTO FindChanges()
    {
        var before = told.Open(heroId, (owner as LocalUser)?.forged).items.Where(item => !item.isPermanent).ToArray();
        return new()
        {
            heroId = heroId,
            @out = [.. before.Where(item => !worn.Contains(item.place)).Select(item => (long)item.uniqueId)],
            @in = [.. worn.Except(before.Select(item => item.place))],
        };
    }

    /// <summary>Returns how many more of these items the hero wears than the server knows of.</summary>
    private int CountTaken(int clientId) => worn.Count(item => item.clientId == clientId) - toldWorn.Count(item => item.clientId == clientId);

    private void Tell() => owner.RaiseCallback(CallbackEventType.HeroInventoryChanged);
}
