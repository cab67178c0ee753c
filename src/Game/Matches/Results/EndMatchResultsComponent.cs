using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Campaign;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Summary;
using VL2.Heroes;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.BattleDropTO;

namespace VL2.Matches;

/// <summary>The sheet with the rewards of a match, and rows with offers and advice below them. It is hidden while it is empty.</summary>
internal sealed class EndMatchResultsComponent : PanelComponent
{
    private const float MinWidth = 420, Gap = 12, ScaleStep = 0.02f, MinScale = 0.4f;

    /// <summary>The width of a row: three rewards with a chest beside them, or two progress bars.</summary>
    private const float WidthOfGains = 552;

    /// <summary>The height of the sheet with only the rewards, and of each row below them.</summary>
    private const float GainsHeight = 230, RowHeight = ConsolationChestComponent.Height + 8;

    /// <summary>The least screen height for two rows below the rewards. On lower screens, a second row would make the heroes too small.</summary>
    private const float MinHeightForRows = 800;

    /// <summary>
    /// The greatest number of progress bars, besides the first, that are shown without a button for the rest. With so few, the button would take as
    /// much space as it saves.
    /// </summary>
    private const int MaxOtherRoads = 3;

    /// <summary>The least number of enemies for which the effect of the hero's level is mentioned.</summary>
    private const int MinEnemiesByLevel = 3;

    private readonly TextComponent waiting = new() { role = TextRole.Body, textAlign = TextAlign.Center };
    private readonly TextComponent comfort = new() { role = TextRole.Strong, textAlign = TextAlign.Center };
    private readonly GainsComponent gains = new(new RewardsLayout(Gap));
    private readonly ButtonComponent more = new() { active = false };
    private readonly AdviceComponent advice = new();
    private readonly bool isAwaited, isOffer, isBeaten, hasNews;

    /// <summary>The rows that <see cref="Offer"/> has added, the most important first.</summary>
    private readonly List<WindowComponent> offers = [];
    private bool hasAdvice, hasNewCard;

    /// <param name="advice">The advice; null if there is none.</param>
    /// <param name="isAwaited">Whether rewards from the server are expected.</param>
    /// <param name="isOffer">Whether the advice is more important than the other rows, so that it is always shown.</param>
    /// <param name="isBeaten">Whether the player has lost, so that the texts comfort them.</param>
    /// <param name="news">What changes in the next battle, for the place above the rewards; null if nothing does.</param>
    public EndMatchResultsComponent(Func<string>? advice, bool isAwaited, bool isOffer, bool isBeaten, Func<string>? news = null)
    {
        layout = LineLayout.Column(Theme.smallGap);
        padding = (Theme.gap, 12, Theme.gap, 14);
        Add(waiting).SetText("Gain|Counting");
        Add(comfort).SetText(news ?? (() => isBeaten ? Localization.Get("Gain|EvenSo") : ""));
        Add(gains);
        if (GainComponent.isRoomy) gains.MaxWidth(WidthOfGains); // so that a wide sheet doesn't put everything into one row
        Add(more.Align(GainComponent.isRoomy ? Align.Center : Align.End)).SetText("Gain|More"); // notifications can cover the left of a small screen
        Add(this.advice);
        if (advice != null) this.advice.words.SetText(advice);
        this.isAwaited = isAwaited;
        hasAdvice = advice != null;
        this.isOffer = isOffer;
        this.isBeaten = isBeaten;
        waiting.active = isAwaited;
        comfort.active = hasNews = news != null;
        gains.active = false;
        this.advice.active = hasAdvice;
        active = isAwaited || hasAdvice;
        this.MinWidth(MinWidth).Align(Align.Center, Align.Start);
    }

    /// <summary>The height that the sheet can reach with all of the server's rewards; 0 if none are expected.</summary>
    public float expectedHeight => !isAwaited ? 0 : hasAdvice ? GainsHeight + maxRows * RowHeight : GainsHeight;

    private static int maxRows => WindowSystem.screen.height < MinHeightForRows ? 1 : 2;

    public bool isCounting => gains.active && gains.isCounting;

    /// <summary>The chest that the match has brought; null if there is none.</summary>
    public ChestRewardComponent? chest { get; private set; }

    /// <summary>Scales the content down if the window is too low for it.</summary>
    public override void Arrange(Rect bounds)
    {
        var smaller = 1f; // found in steps, because smaller content needs fewer rows
        while (smaller > MinScale && Measure(new(bounds.width / smaller, float.PositiveInfinity)).y * smaller > bounds.height) smaller -= ScaleStep;
        scale = Vector2.one * smaller;
        base.Arrange(bounds with { width = bounds.width / smaller, height = bounds.height / smaller });
    }

    /// <summary>
    /// Shows the rewards of a match: first the things that the player has received, then the progress bars, and last the place in a contest.
    /// </summary>
    public void Show(BattleDropTO drop, NextHero? nextHero, PlayedMatch match)
    {
        if (drop.noSpoils != NoRewardReason.Unknown && !hasNews) comfort.SetValue(""); // without rewards, “It wasn't in vain” would be wrong
        Show(Gain.Of(drop.bonus ?? []));
        if (!drop.IsNoSlot())
        {
            chest = new(ChestsManager.GetItem(drop.slotChest!.clientId));
            Begin().AddGain(chest);
        }
        if (ReturnedBoosterComponent.Find(drop.boostersBurn, match) is { } returnedBooster) Begin().AddGain(returnedBooster);
        ShowRoads([.. RoadGains.Of(drop, nextHero, isVictory: !drop.IsNoSlot())], LeaderboardChange.Find(drop), LeaguePromotionComponent.Find(drop));
        waiting.SetText(drop.noSpoils == NoRewardReason.Unknown ? "Gain|Nothing" : $"Gain|{drop.noSpoils}");
        waiting.active = !gains.active;
        var bringsNothing = drop.experience > 0 && drop.IsNoSlot();
        if (bringsNothing && SocialUtils.player.knowsMarket && AdsManager.IsFreeView(FreeUse.MatchChest))
            Offer(new ConsolationChestComponent(isBeaten));
        ChooseRows();
    }

    /// <summary>
    /// Shows the first progress bar and the most important of the others, with a button for the rest. If there are few others and the player knows
    /// ranks, all are shown at once.
    /// </summary>
    private void ShowRoads(RoadGainComponent[] roads, LeaderboardChange? leaderboardChange, LeaguePromotionComponent? promotion)
    {
        if (roads.Length > 0) Add(roads[0])();
        List<Action> others = [.. roads.Skip(1).OrderByDescending(road => road.isFull).Select(Add)];
        if (leaderboardChange != null) others.Add(Add(new LeaderboardGainComponent(leaderboardChange)));
        if (promotion != null) others.Insert(0, Add(promotion));
        if (others.Count == 0) return;
        var first = SocialUtils.player.knowsRanks && others.Count <= MaxOtherRoads ? others.Count : 1;
        foreach (var add in others.Take(first)) add();
        more.active = others.Count > first;
        more.SetCallback(() =>
        {
            more.active = false;
            foreach (var add in others.Skip(first)) add();
            FinishCounting();
        });

        Action Add<T>(T gain) where T : WindowComponent, ICountedUp
            => () => Begin().AddGain(gain, isExplained: leaderboardChange == null); // with a place in a contest, there is no space for an explanation
    }

    public void Show(CampaignEnd campaign)
    {
        if (campaign.battle.skirmish == null)
            Begin().AddGain(new MedalsGainComponent(campaign.medals, campaign.battle.complexity).MinWidth(GainComponent.isRoomy ? WidthOfGains : 0));
    }

    /// <summary>
    /// Shows the card that this victory has unlocked. Does nothing until the server has counted the victory, which can be after the window has
    /// opened.
    /// </summary>
    public void ShowNewCard()
    {
        if (hasNewCard || UnlockedSlots.next is not { } slot || new PlayerDeck(HeroesManager.instance.leader)[slot] is not { } card) return;
        hasNewCard = true;
        Begin().AddGain(new NewCardGainComponent(slot, card));
    }

    /// <summary>Shows that the server is away and will reward the victory later. The text changes once the server knows of the victory.</summary>
    public void ShowServerAway()
    {
        if (hasAdvice) return;
        active = hasAdvice = true;
        this.Follow(
            () => advice.words.SetText(
                SocialUtils.player.binData.campaign.GetItemsForSync().Length > 0 ? "Campaign|ServerAway" : "Campaign|ServerBack"),
            CallbackEventType.BinDataChanged);
        ChooseRows();
    }

    /// <inheritdoc cref="AdviceComponent.LeadTo"/>
    public void LeadTo(ProfileHero hero, Action open) => advice.LeadTo(hero, open);

    public void Show(IEnumerable<Gain> news)
    {
        foreach (var gain in news) Begin().AddGain(new GainComponent(gain));
    }

    /// <summary>Says how much the hero's level has helped in this match, unless the place is needed to explain a reward.</summary>
    public void ShowHeroLevel(PlayedMatch match)
    {
        var enemies = HeroLevelEffect.CountEnemies(match, DatabaseManager.GetFilteredFirst<HeroesGameplayParameters>()!);
        if (enemies >= MinEnemiesByLevel && match.me is { } me)
            gains.Remark(new(me.GetPortrait(IconSize.Normal), "Gain|HeroLevelText", me.heroLevel, enemies));
    }

    /// <summary>Adds a row below the rewards, such as the offer of a free chest. The most important row has to be added first.</summary>
    public void Offer(WindowComponent row)
    {
        offers.Add(AddPart(row));
        active = true;
        ChooseRows();
    }

    /// <summary>Hides the least important rows if there isn't space for all.</summary>
    public void ChooseRows()
    {
        WindowComponent?[] rows = [isOffer ? advice : null, .. offers, hasAdvice && !isOffer ? advice : null];
        foreach (var (place, row) in rows.OfType<WindowComponent>().Index()) row.active = place < maxRows;
    }

    /// <summary>Finishes the counting immediately.</summary>
    public void FinishCounting() => gains.FinishCounting();

    private GainsComponent Begin()
    {
        active = gains.active = true;
        comfort.active = hasNews || (comfort.text.Length > 0 && (offers.Count == 0 || maxRows > 1));
        return gains;
    }
}
