using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Shop;

/// <summary>The shop: a stall in the player's village, with all sections side by side.</summary>
public sealed class ShopComponent : WindowComponent
{
    private const float Highest = 560;

    /// <summary>The distance between tabs and stall in low windows, where the tabs cover the awning and sections have no titles.</summary>
    private const float Overlap = -24;

    private readonly ListComponent tabs = new() { template = () => new SectionTabComponent(), layout = LineLayout.Row(Theme.smallGap) };
    private readonly ScrollComponent tabRow;
    private readonly SectionsComponent strip = new();
    private readonly ShopStandComponent stand;
    private ShopSection[] shown = [];

    /// <summary>The section whose currencies are shown in the page's counters.</summary>
    private ShopSection? counted;
    private double endOfDay;

    public ShopComponent()
    {
        Add(tabRow = new ScrollComponent(tabs, horizontal: true, vertical: false));
        Add((stand = new ShopStandComponent(strip)).Grow().MaxHeight(Highest));
        this.Follow(Refresh, ShopChanged, RouletteChanged, OffersChanged, FeaturesChanged, PremiumChanged, MinesChanged, ChallengesChanged,
            HeroesChanged, SkillCardsChanged, ResourcesChanged, AvatarBorderChanged, UserStorageChanged, ForgeChanged);
    }

    /// <summary>Scrolls to a section.</summary>
    public void Lead(MarketSection place)
    {
        var index = Array.FindIndex(shown, section => section.place == place);
        if (index >= 0) strip.Lead(index);
    }

    public override Vector2 Measure(Vector2 available)
    {
        layout = LineLayout.Column(WindowSystem.isScreenLow ? Overlap : Theme.gap);
        return base.Measure(available);
    }

    /// <summary>Makes the tabs narrow enough to fit side by side, if possible.</summary>
    protected override void ArrangeParts()
    {
        var space = (size.x + Theme.smallGap) / int.Max(1, shown.Length) - Theme.smallGap;
        for (var i = 0; i < shown.Length; i++) tabs.GetItem<SectionTabComponent>(i).Fit(space);
        base.ArrangeParts();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        AnalyticsManager.SendEvent("bank_open");
    }

    /// <summary>Resets the counters' section, because another page may change the counters.</summary>
    protected override void OnDisabled()
    {
        base.OnDisabled();
        counted = null;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (shown.Length == 0) return;
        if (Utilities.Set(ref counted, shown[strip.current]))
            window!.Get<ResourcesPanelModule>()?.SetInfo([ResourceType.Gold, ResourceType.Gems, .. counted!.ownMoney]);
        if (tabs.GetItem<SectionTabComponent>(strip.current) is not { isSelected: false } tab) return;
        for (var i = 0; i < shown.Length; i++) tabs.GetItem<SectionTabComponent>(i).isSelected = i == strip.current;
        tabRow.Center(tab);
    }

    /// <summary>Draws the tabs last, since they may cover the awning.</summary>
    protected override void DrawChildren(Painter painter)
    {
        for (var i = Children.Count - 1; i >= 0; i--) Children[i].DrawTree(painter);
    }

    private void Refresh()
    {
        var all = ShopSection.all.Select(section => (section, products: section.GetProducts().ToArray())).Where(found => found.products.Length > 0)
            .ToArray();
        shown = Array.ConvertAll(all, found => found.section);
        strip.SetInfo(all);
        tabs.Fill<SectionTabComponent>(all.Length, (tab, index) =>
        {
            tab.SetInfo(all[index].section, all[index].products);
            tab.SetCallback(() => strip.Lead(index));
            tab.isSelected = index == strip.current;
        });
        Talk(all.Any(found => found.products.Any(product => product.isFree)));
    }

    /// <summary>Lets the keeper greet the player, and later announce the new products of a new day.</summary>
    private void Talk(bool hasFree)
    {
        var shop = SocialUtils.player.shop;
        var end = Frame.RealTime + shop.GetSeconds(shop.data.validSec);
        var isNewDay = endOfDay > 0 && end > endOfDay + 3600;
        if (isNewDay) stand.keeper.Say("Shop|SayNewDay");
        else if (endOfDay == 0) stand.keeper.Say(hasFree ? "Shop|SayFree" : "Shop|SayHello");
        endOfDay = end;
    }
}

/// <summary>The tab of a section, with the number of products that cost the player nothing.</summary>
internal sealed class SectionTabComponent : ButtonComponent
{
    private const float MaxWidth = 112, MinWidth = 84, Height = 66;

    public SectionTabComponent()
    {
        layout = LineLayout.Column(0, Align.Center);
        padding = (4, 2, 4, 10);
        label.Margin((1, 0)).role = TextRole.Badge;
        Fit(MaxWidth);
    }

    public bool isSelected
    {
        get => kind == ButtonKind.Card;
        set => kind = value ? ButtonKind.Card : ButtonKind.Quiet;
    }

    /// <summary>
    /// Reduces the width of the tab, as long as its text stays readable. If the tabs still don't fit, they keep their full width and scroll.
    /// </summary>
    public void Fit(float space) => this.Size(space < MinWidth ? MaxWidth : MathF.Min(space, MaxWidth), Height);

    public void SetInfo(ShopSection section, Product[] products)
    {
        SetIcon(section.icon);
        SetText(section.title);
        SetCount(products.Count(product => product.isReady), hasNews: Array.Exists(products, product => product.isNew));
    }
}
