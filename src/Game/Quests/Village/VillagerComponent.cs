using KX;
using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Views;

namespace VL2.Quests;

/// <summary>The village elder, who looks over the edge of the board. She says what is going on, and hands out the gifts of the day.</summary>
internal sealed class VillagerComponent : WindowComponent
{
    private const float FigureSize = 96;

    /// <summary>In less width the gifts lie below the words.</summary>
    private const float WidthForAll = 800;

    private readonly HeroFigure figure = new() { picture = "villager/elder" };
    private readonly TextComponent words = new() { role = TextRole.Strong };
    private readonly CountdownComponent nextGifts = new() { role = TextRole.Small, textAlign = Stage.Drawing.TextAlign.Right };
    private readonly PanelComponent speech = new() { padding = (Theme.gap, 6, Theme.gap, 10) };
    private bool? hadRewards;

    public VillagerComponent()
    {
        layout = new LineLayout(false, Theme.smallGap);
        Add(figure.Size(FigureSize, FigureSize).Align(Align.End));
        Add(speech.Grow().Align(Align.Center).Margin((0, 0, 0, Theme.smallGap)));
        speech.Add(words.Grow().Align(Align.Stretch, Align.Center));
        var place = speech.Add(new Group().Align(Align.Stretch, Align.Center));
        place.Add(gifts);
        place.Add(nextGifts);
        nextGifts.SetTime(() => QuestsManager.GetService().secondsLeftForGifts is > 0 and var seconds ? seconds : -1, "Quests|GiftsIn");
    }

    public DailyChestsComponent gifts { get; } = new();

    /// <param name="hasRewards">Something else than gifts waits to be taken.</param>
    public void UpdateInfo(bool hasRewards)
    {
        gifts.UpdateInfo();
        var hasGifts = gifts.active = QuestsManager.GetService().GetNotTakenGiftsCount() > 0;
        words.SetText(Choose(hasGifts, hasRewards));
        if (hadRewards == true && !hasRewards) figure.Rejoice(); // all was taken
        hadRewards = hasRewards;
    }

    public override Vector2 Measure(Vector2 available)
    {
        speech.layout = new LineLayout(available.x < WidthForAll, Theme.gap);
        return base.Measure(available);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        figure.Greet();
    }

    private static LocalizationKey Choose(bool hasGifts, bool hasRewards)
        => hasGifts ? QuestsManager.CanDoubleGift() ? "Quests|SayTwice" : "Quests|SayGift" : hasRewards ? "Quests|SayReady"
            : QuestsManager.matchesToOpen > 0 ? "Quests|SayFight" : "Quests|SayWishes";
}
