using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Campaign;
using VL2.Quests;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>A sheet with all that a match has brought, and advice for who has lost it. Without any of it there is no sheet.</summary>
internal sealed class EndMatchResultsComponent : PanelComponent
{
    private const float HintIcon = 34, LeastWidth = 420, QuestWidth = 380;
    private const int MostQuests = 2;

    /// <summary>Of the sheet with nothing but gains, with quests below them, and of each row that the beaten can find there.</summary>
    private const float GainsHeight = 130, HeightWithQuests = GainsHeight + 48, RowHeight = ComfortComponent.Height + 8;

    /// <summary>Below this there is one row below the gains, or the heroes would have to shrink.</summary>
    private const float LeastHeightForRows = 800;

    private readonly TextComponent waiting = new() { role = TextRole.Body, textAlign = TextAlign.Center };
    private readonly GainsComponent gains = new(), quests = new();
    private readonly Group advice = new() { layout = new LineLayout(false, Theme.smallGap) };
    private readonly TextComponent words = new() { role = TextRole.Body };
    private readonly bool isAwaited, isOffer;
    private bool hasAdvice;
    private ComfortComponent? comfort;

    /// <param name="advice">None for who needs none.</param>
    /// <param name="isAwaited">The server will tell more.</param>
    /// <param name="isOffer">The advice explains a button of the window, so it stays whatever else there is.</param>
    public EndMatchResultsComponent(string? advice, bool isAwaited, bool isOffer = false)
    {
        (layout, padding) = (new LineLayout(true, Theme.smallGap), (Theme.gap, 12, Theme.gap, 14));
        Add(waiting).SetText("Gain|Counting");
        Add(gains);
        Add(quests);
        Add(this.advice).Add(new ImageComponent { picture = "icon/info" }.Size(HintIcon, HintIcon).Align(Stage.Windows.Align.Center));
        this.advice.Add(words.Grow().Align(Stage.Windows.Align.Center)).SetValue(advice);
        (this.isAwaited, hasAdvice, this.isOffer) = (isAwaited, advice != null, isOffer);
        (waiting.active, gains.active, quests.active, this.advice.active) = (isAwaited, false, false, hasAdvice);
        active = isAwaited || hasAdvice;
        this.MinWidth(LeastWidth).Align(Stage.Windows.Align.Center, Stage.Windows.Align.Start);
    }

    /// <summary>As high as it can become once the server has told everything.</summary>
    public float expectedHeight => !isAwaited ? 0 : hasAdvice ? GainsHeight + mostRows * RowHeight : HeightWithQuests;

    private static int mostRows => WindowSystem.screen.height < LeastHeightForRows ? 1 : 2;

    /// <summary>None if the match hasn't brought any.</summary>
    public ChestRewardComponent? chest { get; private set; }

    /// <summary>Where the window is too low for all of it, everything gets smaller.</summary>
    public override void Arrange(Rect place)
    {
        scale = Vector2.one * MathF.Min(1, place.height / MathF.Max(1, Measure(new(place.width, float.PositiveInfinity)).y));
        base.Arrange(place with { width = place.width / scale.x, height = place.height / scale.y });
    }

    public void Tell(BattleDropTO drop, BeforeMatch before)
    {
        if (drop.experience > 0) Begin().AddGain(new PlayerProgressComponent(before.experience, drop.experience, before.nextHero));
        Tell(Gain.Of(drop.bonus ?? []));
        if (drop.heroProgress.tokensBase is not 0 and var points && before.road?.GetNextRank() is { } rank and > 0)
            Begin().AddGain(new RankProgressComponent(before.road, rank, points));
        if (drop.ratingProgress.totalCups is not 0 and var cups) TellRating(before.rating, cups);
        if (!drop.IsNoSlot()) Begin().AddGain(chest = new(ChestsManager.GetItem(drop.slotChest!.clientId)));
        waiting.SetText("Gain|Nothing"); // it was left at once, or the player has attacked nobody
        waiting.active = !gains.active;
        if (drop.experience > 0 && drop.IsNoSlot() && AdsManager.IsFreeView(FreeUse.MatchChest)) comfort = AddPart(new ComfortComponent());
        ChooseRows();
    }

    public void Tell(CampaignEnd campaign)
    {
        if (campaign.battle.skirmish == null) Begin().AddGain(new StarsGainComponent(campaign.stars, campaign.battle.complexity));
    }

    /// <summary>The server hasn't heard of the victory. As soon as it does, it gives what is missing here.</summary>
    public void TellServerIsAway()
    {
        if (hasAdvice) return;
        words.SetText("Campaign|ServerAway");
        active = hasAdvice = true;
        ChooseRows();
    }

    public void Tell(IEnumerable<Gain> news)
    {
        foreach (var gain in news) Begin().AddGain(new GainComponent(gain));
    }

    /// <param name="moved">Those on which the player has come further, the most important first. Of those that ask for the same, one is enough.</param>
    public void TellQuests(IEnumerable<QuestsResponseTO.QuestTO> moved)
    {
        foreach (var quest in moved.DistinctBy(quest => quest.clientId).Take(MostQuests))
        {
            var row = new QuestProgressComponent().Width(QuestWidth);
            row.MakeBrief();
            row.SetInfo(quest);
            quests.AddGain(row);
        }
        ChooseRows();
    }

    /// <summary>Where not all find room, the most important stay.</summary>
    public void ChooseRows()
    {
        WindowComponent?[] rows = [isOffer ? advice : null, comfort, hasAdvice && !isOffer ? advice : null, quests.Children.Count > 0 ? quests : null];
        foreach (var (place, row) in rows.OfType<WindowComponent>().Index()) row.active = place < mostRows;
    }

    /// <summary>The player has no time for it.</summary>
    public void CountAtOnce()
    {
        gains.CountAtOnce();
        quests.CountAtOnce();
    }

    private void TellRating(int before, int change)
    {
        if (TrophyRoadManager.GetNextRewards(before, untaken: true) is { } step) Begin().AddGain(new TrophyRoadComponent(before, change, step));
        else Tell([new("icon/cup", change, $"{Localization.Get("Gain|Rating")} {int.Max(0, before + change)}")]);
    }

    private GainsComponent Begin()
    {
        active = gains.active = true;
        return gains;
    }
}
