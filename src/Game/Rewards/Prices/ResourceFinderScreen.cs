using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Rewards;

/// <summary>
/// Shows which resources are missing for a price, and where to get them. When the player has enough, they can continue with the purchase.
/// </summary>
public sealed class ResourceFinderScreen : Container
{
    /// <summary>The result of the window if the player can pay and wants to continue.</summary>
    public const int Continue = 1;
    private const float Width = 620, WidthWithStall = 1060, MinColumnWidth = 420;

    private readonly TextComponent header = new() { role = TextRole.Heading };
    private readonly ListComponent parts = new()
    {
        template = () => new PricePartComponent(), layout = LineLayout.Row(Theme.gap, Align.Center),
    };

    /// <summary>The names of the shown resources. Some pictures show only a rarity or an owner.</summary>
    private readonly TextComponent names = new() { role = TextRole.Small, textAlign = TextAlign.Center };
    private readonly ListComponent free = MakeList(), sold = MakeList();
    private readonly Group ways = new() { layout = new GridLayout(MinColumnWidth, 2 * Theme.panelPadding, 2) },
        stall = new() { layout = LineLayout.Column(Theme.gap) };
    private readonly TextComponent stallTitle = new() { role = TextRole.Strong };
    private CostTO[] costs = [];
    private CargoTO[]? goods;
    private Action? purchase;
    private PopupComponent popup = null!;
    private ButtonComponent continueButton = null!;

    /// <param name="goods">The goods that the player wants to buy; null if the price is for something else.</param>
    public void OnParametersPass(CostTO[] costs, CargoTO[]? goods) => (this.costs, this.goods) = (costs, goods);

    public override void OnInit()
    {
        base.OnInit();
        continueButton.SetCallback(() => HideAndEnd(Continue));
        if (SocialUtils.player.GetMissing(costs) is [var first, ..])
            AnalyticsManager.SendEvent("finder_resources_window_opened", ("resource_type", $"{first.type}"), ("required_value", $"{first.count}"));
        WhileShown(() => PurchasesManager.Bought += OnBought, () => PurchasesManager.Bought -= OnBought);
        this.Follow(Refresh, ResourcesChanged, HeroesChanged, CargoesChanged, QuestsChanged, MetaQuestsChanged, ChallengesChanged,
            PassiveSkillsChanged, FreeUsesChanged, ShopChanged, OffersChanged, ForgeChanged);
    }

    public override void OnHideEnd()
    {
        base.OnHideEnd();
        End();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        continueButton = ui.NextButton("Finder|GoOn");
        continueButton.isHarmless = false; // Enter presses it only if it is selected, because it pays the price
        stall.Add(stallTitle);
        stall.Add(sold);
        ways.Add(free);
        ways.Add(stall);
        popup = ui.Popup(Width, header, parts.Align(Align.Center), names, ways.Margin((0, Theme.smallGap)), continueButton);
        ui.Module(new Stage.Windows.Modules.BackgroundCloseable());
    }

    private static ListComponent MakeList() => new() { template = () => new ResourceSourceComponent(), layout = LineLayout.Column(Theme.gap) };

    private void Refresh()
    {
        var missing = SocialUtils.player.GetMissing(costs);
        var isEnough = missing.Length == 0;
        header.SetText(isEnough ? "Finder|Enough" : "Finder|Missing");
        var shown = isEnough ? PricePart.Of(costs) : missing;
        parts.Fill<PricePartComponent>(shown.Length, (part, index) => part.SetInfo(shown[index], isAffordable: true));
        names.active = Array.Exists(shown, part => part.type is not (GiftType.Gold or GiftType.Gems)); // all players know gold and gems
        names.SetText(() => string.Join(", ", shown.Select(part => GameResourcesManager.Get(part.customId, part.type, part.count).GetFullTitle())));
        var sources = isEnough ? [] : ResourceFinder.FindAll(costs, goods);
        Fill(free, [.. from source in sources where !source.hasPrice select Forget(source)]);
        Fill(sold, [.. from source in sources where source.hasPrice select WithReport(source, missing[0].type)]);
        ways.active = !isEnough;
        stall.active = sold.active;
        continueButton.active = isEnough;
        stallTitle.active = SocialUtils.player.features.IsOpen(FeatureId.Shop);
        stallTitle.SetText(free.active ? "Finder|Stall" : "Finder|OnlyStall");
        popup.width = stall.active && free.active ? WidthWithStall : Width;
    }

    /// <summary>Makes a source with a price send a report to the statistics when the player has bought from it.</summary>
    private ResourceSource WithReport(ResourceSource source, GiftType missing) => source with
    {
        lead = button =>
        {
            var price = PricePart.Of(source.price)[0];
            purchase = () => AnalyticsManager.SendEvent("finder_resources_window_buy", ("product", $"{source.way}"), ("price_type", $"{price.type}"),
                ("cost", $"{price.count}"), ("value", $"{source.amount.max}"), ("resource_type", $"{missing}"));
            source.lead(button);
        },
    };

    /// <summary>Makes a free source discard the report of an earlier purchase that the player has cancelled.</summary>
    private ResourceSource Forget(ResourceSource source) => source with
    {
        lead = button =>
        {
            purchase = null;
            source.lead(button);
        },
    };

    private void OnBought()
    {
        purchase?.Invoke();
        purchase = null;
    }

    private static void Fill(ListComponent list, ResourceSource[] sources)
    {
        list.active = sources.Length > 0;
        list.Fill<ResourceSourceComponent>(sources.Length, (row, index) => row.SetInfo(sources[index], isFirst: index == 0));
    }
}
