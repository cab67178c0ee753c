using KX;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>All pieces that nobody wears. Those that the hero can't wear come last.</summary>
internal sealed class StorageComponent : PanelComponent
{
    private const float LeastHeight = 420, NarrowestChoice = 180;

    private static readonly string[] orders = ["Bag|Newest", "Bag|Rarest", "Bag|ByKind"];

    /// <summary>Whoever looks for a neighbour for a piece needs one of these.</summary>
    private static readonly HeroInventoryItemType[] types = [.. Enum.GetValues<HeroInventoryItemType>().Skip(1)];

    private readonly DropDownComponent order = new(), filter = new();
    private readonly ListComponent pieces;
    private readonly TextComponent nothing = new() { active = false };
    private ProfileHero? hero;

    public StorageComponent(HandComponent hand)
    {
        (layout, padding) = (new LineLayout(true, Theme.smallGap), Theme.gap);
        var choice = Add(new Group { layout = new GridLayout(NarrowestChoice, Theme.smallGap, 2) });
        foreach (var list in new[] { order, filter }) choice.Add(list.MinWidth(0)).label.bestFit = true;
        Add(nothing);
        pieces = new() { template = () => new StoredPieceComponent(hand), layout = new GridLayout(StoredPieceComponent.Width, Theme.smallGap) };
        Add(new ScrollComponent(pieces).Grow());
    }

    public Action<HeroInventoryItemInfo>? Pressed { get; set; }

    /// <summary>What the player has selected with keys.</summary>
    public HeroInventoryItemInfo? selected => (WindowInput.Selected as StoredPieceComponent)?.item;

    public override void OnInit()
    {
        base.OnInit();
        order.SetItems([.. orders.Select(key => Localization.Get(key))]);
        order.SetCallback(_ => Refresh());
        filter.SetItems([Localization.Get("Bag|All"), Localization.Get("Bag|Fitting"), .. types.Select(HeroInventoryManager.GetTitle)]);
        filter.SetCallback(_ => Refresh());
    }

    /// <summary>It scrolls by itself, so that the bag beside it stays in view.</summary>
    public override Vector2 Measure(Vector2 available) => new(base.Measure(available).x, LeastHeight);

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        Refresh();
    }

    private void Refresh()
    {
        if (hero is not { heroInventory: var bag }) return;
        if (bag.held != null)
        {
            for (var i = 0; i < pieces.Count; i++)
                if (pieces.GetItem<StoredPieceComponent>(i) is { item: { } item } tile) tile.SetAmount(bag.CountStored(item.clientId));
            return;
        }
        var stored = FindStored(bag).ToArray();
        var items = Sort(Array.FindAll(stored, IsWanted));
        pieces.Fill<StoredPieceComponent>(items.Length, (tile, index) =>
        {
            var item = items[index];
            tile.SetInfo(hero, item, bag.CountStored(item.clientId));
            tile.SetCallback(() => Pressed?.Invoke(item));
        });
        nothing.active = items.Length == 0;
        nothing.SetText(stored.Length == 0 ? "Bag|Nothing" : "Bag|NothingSuch");
    }

    private bool IsWanted(HeroInventoryItemInfo item) => filter.value switch
    {
        <= 0 => true,
        1 => HeroInventoryManager.CanWear(hero!, item),
        var chosen => item.itemType == types[chosen - 2],
    };

    /// <summary>Also those that have come out of the bag and that the server doesn't know of yet.</summary>
    private static IEnumerable<HeroInventoryItemInfo> FindStored(ProfileHeroInventory bag)
        => from item in HeroInventoryManager.gear.all.Concat(HeroInventoryManager.forged)
           where bag.CountStored(item.clientId) > 0
           select item;

    private HeroInventoryItemInfo[] Sort(HeroInventoryItemInfo[] items)
    {
        var wearable = items.OrderBy(item => HeroInventoryManager.CanWear(hero!, item) ? 0 : 1);
        return
        [
            .. order.value switch
            {
                1 => wearable.ThenByDescending(item => item.rarity).ThenBy(item => item.clientId),
                2 => wearable.ThenBy(item => item.clientId),
                _ => wearable.ThenByDescending(item => SocialUtils.player.userStorage.GetTime(item.clientId)).ThenBy(item => item.clientId),
            },
        ];
    }
}
