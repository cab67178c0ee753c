using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Shop.Boons;

/// <summary>Describes a boon, with its remaining time, its rewards and its price.</summary>
public sealed class BoonScreen : Container
{
    private const float Width = 760, FigureSize = 180, SmallFigure = 110;

    private readonly HeroFigure figure = new();
    private readonly TextComponent title = new() { role = TextRole.Heading }, text = new();
    private readonly CountdownComponent time = new() { role = TextRole.Strong };
    private readonly ListComponent days = new() { template = () => new BoonRewardComponent(), layout = new FlowLayout(Theme.smallGap) };
    private readonly RewardTextComponent brought = new(), last = new();
    private readonly CostButtonComponent take = new() { kind = ButtonKind.Next }, buy = new(), buyLonger = new(), buySet = new();

    private readonly Group buttons = new() { layout = new FlowLayout(Theme.smallGap) };
    private Boon boon = null!;

    internal static void Open(Boon boon) => WindowSystem.Show<BoonScreen>(screen => screen.OnParametersPass(boon));

    internal void OnParametersPass(Boon boon) => this.boon = boon;

    public override void OnInit()
    {
        base.OnInit();
        take.SetCallback(() => boon.take?.Invoke(take));
        buy.SetCallback(() => boon.Buy(buy));
        buyLonger.SetCallback(() => PurchasesManager.Buy(buyLonger, boon.longer!.id));
        buySet.SetCallback(() => PurchasesManager.Buy(buySet, boon.set!.id));
        this.Follow(Refresh, CallbackEventType.PremiumChanged, CallbackEventType.MinesChanged, CallbackEventType.ShopChanged,
            CallbackEventType.ChallengesChanged);
    }

    public override WindowObject? GetNavigationDefault() => take.active ? take : buy.active ? buy : base.GetNavigationDefault();

    protected override void BuildLayout(UiBuilder ui)
    {
        foreach (var button in (WindowObject[])[take, buy, buyLonger, buySet]) buttons.Add(button);
        ui.Popup(Width,
            ui.Row(new BackButtonComponent(), title.Grow().Align(Align.Stretch, Align.Center)),
            ui.Row(figure.Align(Align.Center), ui.Column(text, time).Grow().Align(Align.Stretch, Align.Center)),
            days, brought, last, buttons);
        ui.Module(new BackgroundCloseable());
    }

    private void Refresh()
    {
        title.SetText(boon.title);
        figure.picture = boon.figure;
        text.SetText(boon.Describe);
        time.SetTime(() => boon.secondsLeft, boon.timeText, Refresh);
        var rewards = boon.days;
        days.active = rewards.Length > 0;
        days.Fill<BoonRewardComponent>(rewards.Length, (item, index) => item.SetInfo(rewards[index], () => boon.take?.Invoke(take)));
        take.active = boon.take != null;
        brought.active = !take.active && (boon.isRunning || boon.brought.Length > 0); // above the take button, old rewards would look like new ones
        brought.SetInfo(boon.brought.Length == 0 ? "Boon|NothingYet" : "Boon|Brought", boon.brought);
        if (take.active) boon.LabelGift(take);
        Show(buyLonger, boon.longer, boon.LabelExtension);
        Show(buySet, boon.set, boon.LabelSet);
        // everything for sale should be visible without scrolling
        var side = WindowSystem.isScreenLow || buyLonger.active || buySet.active ? SmallFigure : FigureSize;
        figure.Size(side, side);
        last.active = boon.last != null;
        if (boon.last is { } reward) last.SetInfo("Boon|AtEnd", [reward]);
        buy.active = boon.price != null;
        if (!buy.active) return;
        buy.SetInfo(boon.price!, boon.oldPrice);
        buy.goods = boon.goods;
        boon.LabelPurchase(buy);
    }

    private static void Show(CostButtonComponent button, ProductTO? product, Action<ButtonComponent> name)
    {
        button.active = product != null;
        if (product == null) return;
        button.SetInfo(product.price!, product.oldPrice);
        button.goods = product.content;
        name(button);
    }
}

/// <summary>A reward of a boon, below the text that says when it is granted.</summary>
internal sealed class BoonRewardComponent : WindowComponent
{
    private const float Size = 72;

    private readonly TextComponent day = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly RewardItemComponent item = new(Size);

    public BoonRewardComponent()
    {
        layout = LineLayout.Column(2);
        Add(day.Width(Size));
        Add(item);
    }

    public void SetInfo(BoonDayReward reward, Action onTake)
    {
        if (reward.day > 0) day.SetText("Welcome|Day", reward.day);
        else day.SetText(reward.state == RewardState.Far ? "Boon|Last" : "Boon|AtOnce");
        item.SetInfo(reward.reward, reward.state, onTake);
    }
}

/// <summary>A text with rewards beside it.</summary>
internal sealed class RewardTextComponent : PanelComponent
{
    private const float RewardSize = 60;

    private readonly TextComponent words = new() { role = TextRole.Strong };
    private readonly ListComponent list = new()
    {
        template = () => new RewardItemComponent(RewardSize), layout = LineLayout.Row(Theme.smallGap),
    };

    public RewardTextComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        padding = (Theme.gap, Theme.smallGap);
        Add(words.Grow().Align(Align.Stretch, Align.Center));
        Add(list);
    }

    public void SetInfo(LocalizationKey text, CargoTO[] rewards)
    {
        words.SetText(text);
        list.active = rewards.Length > 0;
        list.Fill<RewardItemComponent>(rewards.Length, (item, index) => item.SetInfo(rewards[index]));
    }
}
