using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Features;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>The storage: all pieces that aren't worn. Those that the hero can't wear come last.</summary>
internal sealed class GearStorageComponent : PanelComponent
{
    private const float MinHeight = 420, MinChoiceWidth = 150, Edge = 4, StrongEdge = 8;

    /// <summary>The width of the storage from which the market button is beside the drop-down lists instead of below them.</summary>
    private const float Roomy = 300;

    /// <summary>The sort orders, each followed by its reverse.</summary>
    private static readonly string[] orders = ["Bag|Newest", "Bag|Oldest", "Bag|Rarest", "Bag|Simplest", "Bag|ByKind", "Bag|ByKindBack"];

    /// <summary>The kinds of gear by which the player can filter.</summary>
    private static readonly HeroInventoryItemType[] types = [.. Enum.GetValues<HeroInventoryItemType>().Skip(1)];

    private readonly DropDownComponent order = new();
    private readonly MultiSelectComponent filter = new(), rarity = new();
    private readonly Group head = new() { layout = LineLayout.Row(Theme.smallGap) };

    /// <summary>The controls for sorting and filtering.</summary>
    private readonly Group choice;

    private readonly ButtonComponent market = new() { meaning = "Gear|Market" };
    private readonly ListComponent pieces;
    private readonly TextComponent nothing = new() { active = false };
    private readonly DraggedGearComponent draggedGear;
    private ProfileHero? hero;

    public GearStorageComponent(DraggedGearComponent draggedGear)
    {
        this.draggedGear = draggedGear;
        layout = LineLayout.Column(Theme.smallGap);
        padding = Theme.gap;
        Add(head);
        DropDownComponent[] lists = [order, filter, rarity];
        choice = head.Add(new Group { layout = new GridLayout(MinChoiceWidth, Theme.smallGap, lists.Length) { hasEvenRows = true } }.Grow());
        var words = new List<SharedFontSize>();
        foreach (var list in lists) SharedFontSize.Join(choice.Add(list.MinWidth(0)), words);
        head.Add(market.Align(Align.Stretch, Align.Start)).SetIcon("icon/stall");
        market.SetCallback(() => HomeScreen.current?.OpenShop(MarketSection.Gear));
        Add(nothing);
        pieces = new() { template = () => new StoredGearComponent(draggedGear), layout = new GridLayout(StoredGearComponent.Width, Theme.smallGap) };
        Add(new ScrollComponent(pieces).Grow());
    }

    public Action<HeroInventoryItemInfo>? Pressed { get; set; }

    /// <summary>The piece selected with keys.</summary>
    public HeroInventoryItemInfo? selected => (WindowInput.Selected as StoredGearComponent)?.item;

    public override void OnInit()
    {
        base.OnInit();
        order.SetItems(() => [.. orders.Select(key => Localization.Get(key))]);
        order.SetCallback(_ => Refresh());
        filter.SetItems(() => [Localization.Get("Bag|Fitting"), .. types.Select(GearText.GetTitle)], none: "Bag|All");
        filter.SetCallback(_ => Refresh());
        rarity.SetItems(() => [.. Enum.GetValues<HeroInventoryItemRarity>().Select(rarity => Localization.Get($"Rarity|{rarity}"))],
            none: "Gear|AnyRarity");
        rarity.SetCallback(_ => Refresh());
        market.active = FeaturesManager.IsAvailable(FeatureId.Shop);
    }

    /// <summary>Returns a fixed height, so that a long list scrolls inside the storage and the bag beside it stays visible.</summary>
    public override Vector2 Measure(Vector2 available) => new(base.Measure(available).x, MinHeight);

    /// <summary>Decides here whether the market button is beside or below the drop-down lists, because only now the width is final.</summary>
    protected override void ArrangeParts()
    {
        head.layout = new LineLayout(size.x < Roomy, Theme.smallGap);
        base.ArrangeParts();
    }

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        Refresh();
    }

    /// <summary>Highlights the storage while a piece from the bag is dragged, more strongly when the piece is outside the bag.</summary>
    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        if (!draggedGear.canTakeOff) return;
        var (width, color) = draggedGear.place == null ? (StrongEdge, Theme.good) : (Edge, Theme.accent);
        painter.Stroke(rect.Inset(width / 2), color, width, Theme.buttonRadius);
    }

    private void Refresh()
    {
        if (hero is not { heroInventory: var bag }) return;
        if (bag.held != null)
        {
            for (var i = 0; i < pieces.Count; i++)
                if (pieces.GetItem<StoredGearComponent>(i) is { item: { } item } tile) tile.SetAmount(bag.CountStored(item.clientId));
            return;
        }
        var stored = FindStored(bag).ToArray();
        var items = Sort(Array.FindAll(stored, IsWanted));
        pieces.Fill<StoredGearComponent>(items.Length, (tile, index) =>
        {
            var item = items[index];
            tile.SetInfo(hero, item, bag.CountStored(item.clientId));
            tile.SetCallback(() => Pressed?.Invoke(item));
        });
        choice.active = stored.Length > 0; // in a narrow window the text for an empty storage needs the room
        nothing.active = items.Length == 0;
        nothing.SetText(stored.Length == 0 ? "Bag|Nothing" : "Bag|NothingSuch");
    }

    /// <summary>Whether a piece passes the player's filters.</summary>
    private bool IsWanted(HeroInventoryItemInfo item)
    {
        var kinds = filter.chosen.Where(index => index > 0).Select(index => types[index - 1]).ToArray();
        if (kinds.Length > 0 && !kinds.Contains(item.itemType)) return false;
        if (rarity.chosen.Count > 0 && !rarity.chosen.Contains((int)item.rarity)) return false;
        return !filter.chosen.Contains(0) || HeroInventoryManager.CanWear(hero!, item);
    }

    /// <summary>The different pieces in the storage. Equal pieces are listed once.</summary>
    private static IEnumerable<HeroInventoryItemInfo> FindStored(ProfileHeroInventory bag)
        => from item in HeroInventoryManager.gear.all.Concat(HeroInventoryManager.forged)
           where bag.CountStored(item.clientId) > 0
           select item;

    /// <summary>
    /// When a piece of this type was last added to the storage, in milliseconds since 1970. If the server hasn't saved that yet, the piece counts as
    /// the newest.
    /// </summary>
    private long GetTime(HeroInventoryItemInfo item)
    {
        var (stored, kind) = (SocialUtils.player.userStorage, item.clientId);
        return hero!.heroInventory.CountStored(kind) > stored.GetItemAmountByClientId(kind) ? long.MaxValue : stored.GetTime(kind);
    }

    /// <summary>Sorts the pieces. In every order, those that the hero can wear come first, and those for other heroes last.</summary>
    private HeroInventoryItemInfo[] Sort(HeroInventoryItemInfo[] items)
    {
        var (way, isTurned) = Math.DivRem(int.Max(0, order.value), 2);
        var sorted = way switch
        {
            0 => items.OrderByDescending(GetTime).ThenBy(item => item.clientId),
            1 => items.OrderByDescending(item => item.rarity).ThenBy(item => item.clientId),
            _ => items.OrderBy(item => item.clientId),
        };
        return [.. (isTurned == 0 ? sorted : sorted.Reverse())
            .OrderBy(item => HeroInventoryManager.CanWear(hero!, item) ? 0 : item.IsFor(hero!.heroId) ? 1 : 2)];
    }
}
