using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Campaign;
using VL2.Database;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Summary;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Notifications;
using VL2.Profiles;
using VL2.Shop;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

/// <summary>The end window of a match: the winner, the reason and the rewards. It returns the player's choice as a <see cref="Result"/>.</summary>
public sealed partial class CompletedMatchScreen : EndScreen
{
    /// <summary>Darkens the battlefield, so that the heroes and the rewards stand out.</summary>
    private static readonly Color night = Color.Parse("#21131fe0");

    private PlayedMatch match = null!;
    private Victory? victory;
    private MatchEndResponse? server;
    private CampaignEnd? campaign;
    private ScreenshotsModule.Screenshot? screenshot;
    private MapHeader? nextMap;
    private Func<string>? advice, help;
    private PreMatchProfile before = null!;
    private bool isRewarded;

    /// <summary>What the player wants to do next.</summary>
    public enum Result : byte
    {
        /// <summary>Returns to where the match was started.</summary>
        Continue,
        Rematch,
        NextMap,

        /// <summary>Repeats the campaign battle with the help of friends.</summary>
        Help,

        /// <summary>Opens the map's page with the next lower difficulty.</summary>
        Easier,
    }

    /// <summary>Raised when the player wants to watch the replay. This window stays open below it.</summary>
    public event Action? ReplayWanted;

    /// <summary>Raised with the id of the beaten hero when the player wants to upgrade them. This window stays open below their page.</summary>
    public event Action<int>? HeroWanted;

    private static LocalProfile profile => SocialUtils.player;

    /// <summary>Whether this was a campaign battle that the player has won.</summary>
    private bool isConquest => campaign != null && match.outcome == LocalStatus.Victory;

    /// <summary>
    /// The next lower difficulty, which is offered after a defeat; null if none is offered, if the next battle has it anyway, or if it can't bring a
    /// new medal.
    /// </summary>
    private AIComplexity? easier => match is
    {
        outcome: LocalStatus.Defeat, script.matchingParameters: { aiBots: null, skirmish: 0, aiComplexity: > AIComplexity.Easy and var complexity },
    } && campaign?.lowered == null && complexity - 1 > (campaign?.medals ?? AIComplexity.Any) ? complexity - 1 : null;

    /// <summary>The main button of this window.</summary>
    private ButtonComponent next => isConquest ? back : nextMap == null ? again : toNextMap;

    /// <param name="victory">The player's victory in a local match outside the campaign; null for all other results.</param>
    /// <param name="server">The server's answers about the match; null if no rewards from the server are expected.</param>
    /// <param name="before">What the window needs from the player's profile as it was before the match; null to read the current profile.</param>
    /// <param name="campaign">The end of a battle of the campaign; null for all other matches.</param>
    /// <param name="screenshot">A photo of the match's best moment; null if there is none.</param>
    public void OnParametersPass(
        PlayedMatch match, Victory? victory = null, MatchEndResponse? server = null, PreMatchProfile? before = null, CampaignEnd? campaign = null,
        ScreenshotsModule.Screenshot? screenshot = null)
    {
        this.match = match;
        this.victory = victory;
        this.server = server;
        this.campaign = campaign;
        this.screenshot = screenshot;
        nextMap = victory == null ? null : FreePlayMaps.FindNext(victory.strength);
        help = campaign?.DescribeHelp(match.outcome);
        advice = Advice.Find(match, help);
        this.before = before ?? PreMatchProfile.Read();
    }

    /// <summary>
    /// Seconds until the window is fully visible. Until then, its buttons ignore presses, which may still be commands for the battle.
    /// </summary>
    protected override float showTime => 1.1f;

    /// <summary>
    /// Whether notifications of low priority may appear. They wait until the rewards are counted. On low screens they never appear here, because they
    /// would cover the rewards.
    /// </summary>
    public override bool allowsLowPriority => !Get<EndMatchResultsComponent>()!.isCounting && WindowSystem.screen.height >= MinHeightForPodium;

    /// <summary>
    /// Places a notification in the top left corner. If it would cover the outcome there, it is placed just above the buttons instead.
    /// </summary>
    public override Vector2? FindPlaceForNotice(Vector2 size)
    {
        var corner = new Rect(Theme.smallGap, Theme.smallGap, size.x, size.y);
        if (!corner.Overlaps(Get<OutcomeComponent>()!.placeOnStage)) return corner.position;
        return corner.position with { y = back.placeOnStage.y - Theme.smallGap - size.y };
    }

    public override WindowObject? GetNavigationDefault()
        => Get<EndMatchResultsComponent>()!.chest is { kind: ButtonKind.Next } chest ? chest : next;

    public override void OnInit()
    {
        base.OnInit();
        OffersManager.SetLastBattleWinState(match.outcome == LocalStatus.Victory);
        again.SetCallback(() => Choose(Result.Rematch));
        back.AddCallback(() => Choose(Result.Continue));
        toReplay.SetCallback(() => ReplayWanted?.Invoke());
        toStory.SetCallback(SwitchPage);
        back.behaviour.callback = GoBack;
        if (isConquest) Get<EndMatchResultsComponent>()!.Show(campaign!);
        if (isConquest && server == null) Get<EndMatchResultsComponent>()!.ShowServerAway();
        if (victory?.gain is { } gain) Get<EndMatchResultsComponent>()!.Show([gain]);
        if (server != null) server.Changed += ShowServerRewards;
        if (Advice.FindHero(match, campaign?.battle) is { } hero) Get<EndMatchResultsComponent>()!.LeadTo(hero, () => OpenHero(hero));
        ShowServerRewards();
        if (isConquest && profile.isNewcomer) Get<EndMatchResultsComponent>()!.ShowHeroLevel(match);
        if (match.outcome == LocalStatus.Victory) this.Follow(Get<EndMatchResultsComponent>()!.ShowNewCard, CallbackEventType.StatisticChanged);
        if (server != null) ReportMilestone();
        if (nextMap == null) return;
        next.SetText("Match|Next", nextMap.GetTitle());
        next.SetCallback(() => Choose(Result.NextMap));
    }

    /// <summary>Finishes the counting of the rewards after a press anywhere outside of the buttons.</summary>
    public override bool OnPointerDown(PointerEvent press)
    {
        Get<EndMatchResultsComponent>()?.FinishCounting();
        return true;
    }

    /// <summary>Shows how many players are waiting for a rematch, since the player may have missed the notification.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        again.SetCount(RoomInvitations.instance.CountRematches(), BadgeKind.Info);
    }

    protected override void Draw(Painter painter) => painter.Fill(rect, night);

    /// <summary>Shows the rewards sent by the server, except those of a new level.</summary>
    private void ShowServerRewards()
    {
        if (server?.drop is not { } drop || isRewarded) return;
        isRewarded = true;
        var results = Get<EndMatchResultsComponent>()!;
        if (drop.heroLeague is { saveStreakCounter: > 0 }) results.Offer(new SaveStreakComponent(drop, match.matchId));
        else if (drop is { heroLeague.currentWinStreak: 0, before.heroLeague.winStreak: > 1 and var row })
            results.Offer(new LostStreakComponent(row));
        results.Show(drop, before.nextHero, match);
        if (isConquest && drop.experience == 0) results.ShowServerAway();
        results.chest?.OfferBefore(next, leadsOn: isConquest);
        if (campaign == null) FinishedMatches.RefreshProfile(); // CampaignBattleReporter does it after a campaign battle
    }

    private void ReportMilestone()
    {
        var age = TimeSpan.FromMilliseconds(profile.nowTs - profile.createTs);
        if (FirstDaysAnalytics.Find(before.matches + 1, age) is { } name) AnalyticsManager.SendEvent(name);
    }

    /// <summary>Switches between the result and the statistics.</summary>
    internal void SwitchPage()
    {
        var story = Get<MatchSummaryPanel>();
        if (story == null) (result.parent as WindowObject)!.AddPart(new MatchSummaryPanel(match)).motion.Appear();
        else (story.parent as WindowObject)!.RemovePart(story);
        result.active = story != null;
        toStory.SetIcon(story == null ? "icon/crown" : "icon/chart");
        toStory.meaning = story == null ? "Sign|Result" : "Sign|Numbers";
    }

    /// <summary>Handles the back key: closes the statistics, or the window once all rewards are counted.</summary>
    private void GoBack()
    {
        if (Get<MatchSummaryPanel>() != null) SwitchPage();
        else if (!TryFinishCounting()) back.DoClick();
    }

    private void ShowCard(PlayedMatch.Player player)
    {
        if (!TryFinishCounting()) WindowSystem.Show<CompletedMatchPlayerInfoPopupScreen>(card => card.OnParametersPass(match, player));
    }

    private void OpenHero(ProfileHero hero)
    {
        if (!TryFinishCounting()) HeroWanted?.Invoke(hero.heroId);
    }

    /// <summary>
    /// Opens the photo. Does nothing if the press was meant for the chest's window, which had a button at this place until just now.
    /// </summary>
    private void ShowPhoto()
    {
        if (WindowInput.isPressIntended && !TryFinishCounting()) WindowSystem.Show<PhotoScreen>(photo => photo.OnParametersPass(match, screenshot!));
    }

    /// <summary>
    /// Finishes the counting of the rewards, and returns whether it was still running. If it was, the callers ignore the press, because it may still
    /// be meant for the battle that has just ended.
    /// </summary>
    private bool TryFinishCounting()
    {
        var results = Get<EndMatchResultsComponent>()!;
        var isCounting = results.isCounting;
        if (isCounting) results.FinishCounting();
        return isCounting;
    }

    private void Choose(Result result)
    {
        if (state == WindowState.Shown) End((int)result);
    }

    protected override void OnDestroyed()
    {
        if (server != null) server.Changed -= ShowServerRewards;
        base.OnDestroyed();
    }
}
