using VL2.Database;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>
/// The bag of a hero, as the player arranges it. A piece is in the bag, in the player's hand, or among those that nobody wears: the last are never
/// counted here but follow from the rest, so none can get lost. <see cref="sync"/> lets the server keep the result.
/// </summary>
public sealed class ProfileHeroInventory
{
    private readonly UserProfile owner;
    private readonly int heroId;

    /// <summary>The bag as the server has last described it.</summary>
    private HeroInventoryTO told = new();

    public ProfileHeroInventory(UserProfile owner, int heroId)
    {
        (this.owner, this.heroId) = (owner, heroId);
        sync = new(this);
    }

    public HeroInventorySync sync { get; }
    public HeroInventoryGrid grid { get; private set; } = new();

    /// <summary>What the player has in their hand.</summary>
    public HeroInventoryItemInfo? held { get; private set; }

    /// <summary>What the next cell costs.</summary>
    public int cellPrice => told.cellPrice;

    /// <summary>Whether the player has moved something of which the server hasn't heard yet.</summary>
    public bool isDirty => !worn.ToHashSet().SetEquals(toldWorn);

    public IEnumerable<WornItem> worn => grid.items.Where(item => !item.isPermanent).Select(item => item.place);

    /// <summary>What the hero wears, as the server has last said.</summary>
    internal IEnumerable<WornItem> toldWorn => told.items ?? [];

    private bool isBusy => held != null || sync.isOnWay || isDirty;

    /// <summary>
    /// How many pieces of a sort nobody wears. The game only knows that of the player's own. What another hero has taken is gone at once, but what
    /// that one has laid back can be had only when the server knows of it.
    /// </summary>
    public int CountStored(int clientId)
    {
        var stored = (owner as LocalUser)?.userStorage.GetItemAmountByClientId(clientId) ?? 0;
        var others = owner.heroes.Select(hero => hero.heroInventory).Where(bag => bag != this).Sum(bag => int.Max(0, bag.CountTaken(clientId)));
        return stored - others - CountTaken(clientId) - (held?.clientId == clientId ? 1 : 0);
    }

    /// <summary>Takes a piece that nobody wears into the player's hand.</summary>
    public bool Take(HeroInventoryItemInfo item)
    {
        if (held != null || CountStored(item.clientId) < 1) return false;
        held = item;
        Tell();
        return true;
    }

    /// <summary>Takes a piece out of the bag into the player's hand, if it doesn't belong there for good.</summary>
    public bool Take(PlacedItem item)
    {
        if (held != null || !grid.Remove(item)) return false;
        held = item.info;
        Tell();
        return true;
    }

    /// <summary>
    /// Lays down what the player has in their hand. Where it can't lie it goes to the pieces that nobody wears, as does what it pushes out.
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

    /// <summary>Lays a piece where it pushes nothing out, but for an artifact with which it can't be worn anyway.</summary>
    /// <returns>False if the piece finds no such room.</returns>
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

    /// <summary>Lays a piece to those that nobody wears, even if the server has told anew what lies in the bag since it was found.</summary>
    public void TakeOut(PlacedItem item)
    {
        if (grid.Find(item.uniqueId) is { } piece && Take(piece)) CancelDrag();
    }

    /// <summary>Lays all that the player has, and that helps their hero, so that it brings many stars. What no longer fits goes back.</summary>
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

    /// <summary>Lays what is in the player's hand to the pieces that nobody wears.</summary>
    public void CancelDrag()
    {
        held = null;
        Tell();
    }

    /// <summary>
    /// Takes over news from the server, but not while the player arranges something: then the news wait until the server knows that.
    /// </summary>
    public void SetData(HeroInventoryTO? data)
    {
        var wasBusy = isBusy;
        told = data ?? new();
        if (!wasBusy) Reset();
    }

    /// <summary>Asks the server once more what lies where.</summary>
    internal void AskAnew(Action callback)
        => (owner as LocalUser)?.Refresh(ProfileRequestMask.UserStorage | ProfileRequestMask.HeroInventory | ProfileRequestMask.Heroes, callback);

    /// <summary>Lays everything as the server has last said. Only a piece that lies in the bag again leaves the player's hand.</summary>
    internal void Reset()
    {
        grid = told.Open(heroId, (owner as LocalUser)?.forged);
        if (held != null && CountStored(held.clientId) < 0) held = null;
        Tell();
    }

    /// <summary>What has moved since the server has last heard of the bag.</summary>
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

    /// <summary>How many more pieces of a sort the hero wears than the server has last said.</summary>
    private int CountTaken(int clientId) => worn.Count(item => item.clientId == clientId) - toldWorn.Count(item => item.clientId == clientId);

    private void Tell() => owner.RaiseCallback(CallbackEventType.HeroInventoryChanged);
}
