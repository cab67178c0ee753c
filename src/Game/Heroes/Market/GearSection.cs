using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;

namespace VL2.Heroes;

/// <summary>Gear draws, with links to the catalogue of all gear and to the forge.</summary>
internal sealed class GearSection() : ShopSection(MarketSection.Gear, "Resource|Gear", "icon/backpack", FeatureId.Gear)
{
    public override ResourceEffectItem[] ownMoney => [ResourceType.SpareParts];

    protected override bool needsFeature => true;

    protected override IEnumerable<Product> FindProducts()
    {
        var earned = sold.LastOrDefault(IsEarned); // the largest draw for which the player has enough spare parts
        Product[] draws = [.. sold.Select(draw => Show(draw) with { isHighlighted = draw == earned })];
        return draws.Length == 0 ? draws : [.. FindSmith(), .. draws, MakeCatalogue()];
    }

    /// <summary>Whether the draw costs spare parts, and the player has enough of them.</summary>
    private static bool IsEarned(ProductTO draw)
        => draw.price is { } price && PricePart.Of(price) is [{ type: GiftType.SpareParts }] && SocialUtils.player.CanSpend(price);

    private static Product Show(ProductTO product) => Product.Of(product) with
    {
        Buy = button => PurchasesManager.Buy(button, product.id, onDrops: drops => GearDrawAnalytics.Report(product, drops)),
        display = ProductDisplay.Of<GearDrawComponent>(parcel => parcel.SetInfo(CraftManager.GetGiftValue(product.content![0]))),
        title = () => CountPayable(product) is > 0 and var times ? Localization.Get("Gear|EnoughFor", times) : "",
        note = text => text.SetText(() => Localization.Get("Gear|GoodChance", GetGoodChance().ToString("0.##", Localization.numbers))),
    };

    /// <summary>How many times the player can pay for the draw with spare parts; 0 if the draw costs gems.</summary>
    private static int CountPayable(ProductTO draw)
        => PricePart.Of(draw.price ?? []) is [{ type: GiftType.SpareParts, count: > 0 and var parts }]
            ? new ResourceEffectItem(ResourceType.SpareParts).balance / parts : 0;

    /// <summary>The chance of a rare or better piece, in percent.</summary>
    private static float GetGoodChance() => HeroInventoryManager.drawPercents.Skip((int)HeroInventoryItemRarity.RARE).Sum();

    private static Product MakeCatalogue() => new([], [], _ => WindowSystem.Show<HeroInventoryItemsInfoScreen>())
    {
        picture = "icon/book", way = "Gear|Look",
        note = text => text.SetText("Gear|Collected", HeroInventoryItemsInfoScreen.all.Count(HeroInventoryItemsInfoScreen.HasHad),
            HeroInventoryItemsInfoScreen.all.Count()),
    };

    /// <summary>A link to the forge, highlighted if an artifact or a chest is ready there.</summary>
    private static IEnumerable<Product> FindSmith()
    {
        if (!FeaturesManager.IsAvailable(FeatureId.Forge)) yield break;
        yield return new([], [], _ => WindowSystem.Show<ForgeScreen>())
        {
            display = ProductDisplay.Of<SmithComponent>(_ => { }), title = () => Localization.Get("Smith|Door"), way = "Smith|Visit",
            isHighlighted = SocialUtils.player.forge.hasSomethingReady,
        };
    }
}

/// <summary>The smith, with the remaining time of his work.</summary>
internal sealed class SmithComponent : WindowComponent
{
    private const float MinSize = 80;

    private readonly StandingFigureComponent figure = new() { picture = "villager/smith" };

    private readonly SmithTimeText time = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };

    public SmithComponent()
    {
        Add(figure);
        Add(time);
    }

    public override Vector2 Measure(Vector2 available) => new(MinSize, MinSize);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        figure.Greet();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        time.active = SocialUtils.player.forge.secondsToNext != null;
    }

    protected override void ArrangeParts()
    {
        var line = time.Measure(size).y;
        time.Arrange(new(0, size.y - line, size.x, line));
        figure.Arrange(rect);
    }
}
