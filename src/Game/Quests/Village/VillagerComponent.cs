using KX;
using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.Views;

namespace VL2.Quests;

/// <summary>The village elder, who looks over the edge of the board. She says what is going on, and hands out the gifts of the day.</summary>
internal sealed class VillagerComponent : WindowComponent
{
    private const float FigureSize = 96;

    /// <summary>The least width that gifts beside the words leave them. Where there is less, the gifts lie below.</summary>
    private const float LeastWords = 320;

    private readonly HeroFigure figure = new() { picture = "villager/elder" };
    private readonly TextComponent words = new() { role = TextRole.Strong };
    private readonly CountdownComponent nextGifts = new() { role = TextRole.Small, textAlign = Stage.Drawing.TextAlign.Right };
    private readonly Group offer = new();
    private readonly PanelComponent speech = new() { padding = (Theme.gap, 6, Theme.gap, 10) };
    private bool? hadRewards;

    public VillagerComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(figure.Size(FigureSize, FigureSize).Align(Align.End));
        Add(speech.Grow().Align(Align.Center).Margin((0, 0, 0, Theme.smallGap)));
        speech.Add(words.Grow().Align(Align.Stretch, Align.Center));
        speech.Add(offer.Align(Align.Stretch, Align.Center));
        offer.Add(gifts.Align(Align.End));
        offer.Add(nextGifts);
        nextGifts.SetTime(() => QuestsManager.GetService().secondsLeftForGifts is > 0 and var seconds ? seconds : -1, "Quests|GiftsIn");
    }

    public DailyChestsComponent gifts { get; } = new();

    /// <param name="hasRewards">Whether something else than gifts waits to be taken.</param>
    public void UpdateInfo(bool hasRewards)
    {
        gifts.UpdateInfo();
        gifts.active = QuestsManager.GetService().GetNotTakenGiftsCount() > 0;
        words.SetText(Choose(gifts.active, hasRewards));
        if (hadRewards == true && !hasRewards) figure.Rejoice(); // all was taken
        hadRewards = hasRewards;
    }

    public override Vector2 Measure(Vector2 available)
    {
        var rest = available.x - FigureSize - Theme.smallGap - speech.padding.width - Theme.gap - offer.Measure(available).x;
        speech.layout = new LineLayout(isColumn: rest < LeastWords, Theme.gap);
        return base.Measure(available);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        figure.Greet();
    }

    /// <summary>Chooses what she says.</summary>
    private static LocalizationKey Choose(bool hasGifts, bool hasRewards)
    {
        if (hasGifts) return QuestsManager.CanDoubleGift() ? "Quests|SayTwice" : "Quests|SayGift";
        if (hasRewards) return "Quests|SayReady";
        return QuestsManager.matchesToOpen > 0 ? "Quests|SayFight" : "Quests|SayWishes";
    }
}

/// <summary>The gifts of the day, taken one after the other. Their button stays where it is, so somebody in a hurry has them all at once.</summary>
internal sealed class DailyChestsComponent : WindowComponent
{
    private const float GiftSize = 60;

    private readonly ListComponent list = new() { template = () => new RewardItemComponent(GiftSize), layout = LineLayout.Row(Theme.smallGap) };

    public DailyChestsComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        // The gifts stay where they are when the first button goes.
        foreach (var part in (WindowComponent[])[twice, list, take]) Add(part.Align(Align.Center));
        take.SetText("Quests|TakeGift");
        take.SetCallback(() => Take(isTwice: false));
        twice.SetText("Quests|TakeTwice");
        twice.SetCallback(() => Take(isTwice: true));
    }

    public ButtonComponent take { get; } = new();

    /// <summary>The button that takes a gift twice, which some gifts of a day allow.</summary>
    public ButtonComponent twice { get; } = new();

    public void UpdateInfo()
    {
        var gifts = QuestsManager.GetDaily();
        var items = gifts.items ?? [];
        var isOpen = QuestsManager.GetService().GetNotTakenGiftsCount() > 0;
        list.Fill<RewardItemComponent>(items.Length, (item, index) =>
        {
            var state = index < gifts.index ? RewardState.Taken : index == gifts.index && isOpen ? RewardState.Ready : RewardState.Far;
            item.SetInfo(items[index].things, state, () => Take(isTwice: false));
        });
        take.SetShown(isOpen);
        twice.SetShown(isOpen && QuestsManager.CanDoubleGift());
    }

    /// <summary>
    /// Takes the next gift, if there is one. Somebody in a hurry can press once more in the moment before the button goes after the last one.
    /// </summary>
    private void Take(bool isTwice)
    {
        var next = QuestsManager.GetDaily().index;
        if (next < list.Count) QuestsManager.TakeDaily(list.GetItem<RewardItemComponent>(next), isTwice);
    }
}
