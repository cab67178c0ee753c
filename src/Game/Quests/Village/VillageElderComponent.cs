using KX;
using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.Views;

namespace VL2.Quests;

/// <summary>The village elder, who comments on the quests, and hands out the daily gifts and all available rewards one by one.</summary>
internal sealed class VillageElderComponent : WindowComponent
{
    private const float FigureSize = 96;

    /// <summary>If the text would be narrower than this, the rewards are placed below it instead of beside it.</summary>
    private const float MinTextWidth = 320;

    private readonly HeroFigure figure = new() { picture = "villager/elder" };
    private readonly TextComponent words = new() { role = TextRole.Strong };
    private readonly CountdownComponent nextGifts = new() { role = TextRole.Small };
    private readonly Group offer = new() { layout = LineLayout.Row(Theme.gap) };
    private readonly DailyChestsComponent gifts = new();
    private readonly RewardItemComponent reward = new(DailyChestsComponent.GiftSize);
    private readonly ButtonComponent take = new() { kind = ButtonKind.Next, isGift = true }, twice = new() { isGift = true };
    private readonly PanelComponent speech = new() { padding = (Theme.gap, 6, Theme.gap, 10) };
    private RoadComponent.Reward[] ready = [];

    public VillageElderComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(figure.Size(FigureSize, FigureSize).Align(Align.End));
        Add(speech.Grow().Align(Align.Center).Margin((0, 0, 0, Theme.smallGap)));
        var column = speech.Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Stretch, Align.Center));
        column.Add(words);
        column.Add(nextGifts).SetTime(() => QuestsManager.GetService().secondsLeftForGifts is > 0 and var seconds ? seconds : -1, "Quests|GiftsIn");
        speech.Add(offer.Align(Align.End, Align.Center));
        foreach (var part in (WindowComponent[])[twice, gifts, reward, take]) offer.Add(part.Align(Align.Center));
        take.SetText("Quests|TakeGift");
        take.SetCallback(Take);
        twice.SetCallback(() => QuestsManager.TakeDaily(gifts.next, isTwice: true));
    }

    /// <param name="earned">All available rewards on the tabs.</param>
    public void UpdateInfo(IEnumerable<RoadComponent.Reward> earned)
    {
        var (hadRewards, left) = (ready.Length > 0, QuestsManager.GetService().GetNotTakenGiftsCount());
        var ofDay = (QuestsManager.GetDaily().items ?? []).TakeLast(left);
        ready = [.. ofDay.Select(gift => new RoadComponent.Reward(gift.things, isTaken: false, TakeGift)), .. earned];
        gifts.active = left > 0;
        reward.active = !gifts.active && ready is [{ things: not [] }, ..]; // season points alone aren't shown until the season is unlocked
        if (gifts.active) gifts.UpdateInfo(Take);
        else if (reward.active) reward.SetInfo(ready[0].things, RewardState.Ready, Take);
        offer.active = ready.Length > 0;
        take.SetCount(ready.Length);
        twice.SetVisible(gifts.active && QuestsManager.CanDoubleGift()); // hidden immediately, to prevent a second press
        if (gifts.active && ready[0].things is [var gift, ..])
            twice.SetText(() => Localization.Get("Quests|TakeTwice", GameResourcesManager.Get(gift).GetTitle()));
        words.SetText(Choose(gifts.active));
        nextGifts.active = !gifts.active;
        if (hadRewards && ready.Length == 0) figure.Rejoice(); // all rewards were taken
    }

    public override Vector2 Measure(Vector2 available)
    {
        var rest = available.x - FigureSize - Theme.smallGap - speech.padding.width - Theme.gap - offer.Measure(available).x;
        speech.layout = new LineLayout(isColumn: rest < MinTextWidth, Theme.gap);
        return base.Measure(available);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        figure.Greet();
    }

    private static void TakeGift(WindowComponent source) => QuestsManager.TakeDaily(source, isTwice: false);

    /// <summary>Takes the next reward. There may be none, if the button is pressed again just before it disappears.</summary>
    private void Take() => ready.FirstOrDefault().onTake?.Invoke(gifts.active ? gifts.next : reward);

    /// <summary>Chooses the elder's text.</summary>
    private LocalizationKey Choose(bool hasGifts)
    {
        if (hasGifts) return QuestsManager.CanDoubleGift() ? "Quests|SayTwice" : "Quests|SayGift";
        if (ready.Length > 0) return "Quests|SayReady";
        return QuestsManager.matchesToOpen > 0 ? "Quests|SayFight" : "Quests|SayWishes";
    }
}

/// <summary>The daily gifts, which are taken one by one.</summary>
internal sealed class DailyChestsComponent : ListComponent
{
    public const float GiftSize = 60;

    public DailyChestsComponent()
    {
        template = () => new RewardItemComponent(GiftSize);
        layout = LineLayout.Row(Theme.smallGap);
    }

    /// <summary>The next gift to take.</summary>
    public RewardItemComponent next => GetItem<RewardItemComponent>(QuestsManager.GetDaily().index);

    public void UpdateInfo(Action onTake)
    {
        var daily = QuestsManager.GetDaily();
        Fill<RewardItemComponent>(daily.items!.Length, (item, index) => item.SetInfo(daily.items[index].things,
            index < daily.index ? RewardState.Taken : index == daily.index ? RewardState.Ready : RewardState.Far, onTake));
    }
}
