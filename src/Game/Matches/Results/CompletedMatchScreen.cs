using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Campaign;
using VL2.Database;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Story;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Notifications;
using VL2.Profiles;
using VL2.Shop;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

/// <summary>Says who has won a match and why, and counts up what it has brought. Whoever shows it hears a <see cref="Result"/>.</summary>
public sealed partial class CompletedMatchScreen : EndScreen
{
    /// <summary>The dark that has fallen over the battlefield, so that only the heroes and what was won catch the eye.</summary>
    private static readonly Color night = Color.Parse("#21131fe0");

    private PlayedMatch match = null!;
    private Victory? victory;
    private MatchEnd? server;
    private CampaignEnd? campaign;
    private ScreenshotsModule.Screenshot? screenshot;
    private MapHeader? nextMap;
    private Func<string>? advice, help;
    private BeforeMatch before = null!;
    private bool isRewarded;

    /// <summary>What the player wants next.</summary>
    public enum Result : byte
    {
        /// <summary>The player goes back to where the match was started.</summary>
        Continue,
        Rematch,
        NextMap,

        /// <summary>The same battle of the campaign again, with friends who help.</summary>
        Help,

        /// <summary>The page of the map, with one difficulty lower.</summary>
        Easier,
    }

    /// <summary>Raised when the player wants to see the match again, over this window: the way back leads here.</summary>
    public event Action? ReplayWanted;

    private static LocalProfile profile => SocialUtils.player;

    /// <summary>Whether the player has won land.</summary>
    private bool isConquest => campaign != null && match.outcome == LocalStatus.Victory;

    /// <summary>The next lower difficulty, for a player who has lost; null where the place or the opponent has one of its own.</summary>
    private AIComplexity? easier => match is
    {
        outcome: LocalStatus.Defeat, script.matchingParameters: { aiBots: null, skirmish: 0, aiComplexity: > AIComplexity.Easy and var complexity },
    } ? complexity - 1 : null;

    /// <summary>The button that most press here.</summary>
    private ButtonComponent next => isConquest ? back : nextMap == null ? again : toNextMap;

    /// <param name="victory">The victory of the person here over computer players, if they have won.</param>
    /// <param name="server">Tells what the match has brought; null for one on this machine.</param>
    /// <param name="before">What the game knew before the match; if it isn't given, what it knows now.</param>
    /// <param name="campaign">The end of a battle of the campaign; null for all other matches.</param>
    /// <param name="screenshot">The best moment of the match, if it had any.</param>
    public void OnParametersPass(
        PlayedMatch match, Victory? victory = null, MatchEnd? server = null, BeforeMatch? before = null, CampaignEnd? campaign = null,
        ScreenshotsModule.Screenshot? screenshot = null)
    {
        this.match = match;
        this.victory = victory;
        this.server = server;
        this.campaign = campaign;
        this.screenshot = screenshot;
        nextMap = victory == null ? null : MapOrder.FindNext(victory.strength);
        help = campaign?.TellOfHelp(match.outcome);
        advice = help ?? Advice.Find(match);
        this.before = before ?? BeforeMatch.Read();
    }

    /// <summary>
    /// Seconds in which the window comes into view. As long as it does, a press may still be meant for the battle and doesn't count.
    /// </summary>
    protected override float showTime => 1.1f;

    /// <summary>Whether there is time for small notices: once all is counted. In low windows they would hide what that has brought.</summary>
    public override bool hasTimeForTrifles
        => !Get<EndMatchResultsComponent>()!.isCounting && WindowSystem.screen.height >= LeastHeightForPodium;

    /// <summary>
    /// Puts notices into the corner that nothing else needs. With large texts they would hide the outcome there, and lie just above the buttons.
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
        if (isConquest) Get<EndMatchResultsComponent>()!.Tell(campaign!);
        if (isConquest && server == null) Get<EndMatchResultsComponent>()!.TellServerIsAway();
        if (victory?.gain is { } gain) Get<EndMatchResultsComponent>()!.Tell([gain]);
        if (server != null) server.Changed += HearServer;
        HearServer();
        if (server != null) TellMilestone();
        if (nextMap == null) return;
        next.SetText("Match|Next", nextMap.GetTitle());
        next.SetCallback(() => Choose(Result.NextMap));
    }

    /// <summary>Counts everything at once after a press anywhere beside the buttons.</summary>
    public override bool OnPointerDown(PointerEvent press)
    {
        Get<EndMatchResultsComponent>()?.CountAtOnce();
        return true;
    }

    /// <summary>Shows how many wait for the player, who may have missed the notice of it or still think it over.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        again.SetCount(RoomInvitations.instance.CountRematches());
    }

    protected override void Draw(Painter painter) => painter.Fill(rect, night);

    /// <summary>Shows what the server says was won, and then what has come of it. What a new level brings is told in the main menu.</summary>
    private void HearServer()
    {
        if (server?.drop is not { } drop || isRewarded) return;
        isRewarded = true;
        var results = Get<EndMatchResultsComponent>()!;
        if (drop.heroLeague is { saveStreakCounter: > 0 }) results.Offer(new KeptRowComponent(drop, match.matchId));
        else if (drop is { heroLeague.currentWinStreak: 0, before.heroLeague.winStreak: > 1 and var row }) results.Offer(new LostRowComponent(row));
        results.Tell(drop, before.nextHero, match);
        if (isConquest && drop.experience == 0) results.TellServerIsAway();
        results.chest?.OfferBefore(next);
        if (campaign == null) MatchesManager.RefreshProfile(); // else the answer has brought it
    }

    private void TellMilestone()
    {
        var age = TimeSpan.FromMilliseconds(profile.nowTs - profile.createTs);
        if (FightsMilestone.Find(before.matches + 1, age) is { } name) AnalyticsManager.SendEvent(name);
    }

    /// <summary>Changes from the result to the story behind it, or back.</summary>
    internal void SwitchPage()
    {
        var story = Get<StoryBoard>();
        if (story == null) (result.parent as WindowObject)!.AddPart(new StoryBoard(match)).motion.Appear();
        else (story.parent as WindowObject)!.RemovePart(story);
        result.active = story != null;
        toStory.SetIcon(story == null ? "icon/crown" : "icon/chart");
        toStory.meaning = story == null ? "Sign|Result" : "Sign|Numbers";
    }

    /// <summary>Leaves the story, or else the result, by the back key. It leads on only when everything that was won is there.</summary>
    private void GoBack()
    {
        if (Get<StoryBoard>() != null) SwitchPage();
        else if (!HurryOn()) back.DoClick();
    }

    private void ShowCard(PlayedMatch.Player player)
    {
        if (!HurryOn()) WindowSystem.Show<CompletedMatchPlayerInfoPopupScreen>(card => card.OnParametersPass(match, player));
    }

    /// <summary>Shows the photo, unless the press was still meant for the button of a chest that lay there.</summary>
    private void ShowPhoto()
    {
        if (WindowInput.isPressAimed && !HurryOn()) WindowSystem.Show<PhotoScreen>(photo => photo.OnParametersPass(match, screenshot!));
    }

    /// <summary>
    /// Counts everything at once if it isn't there yet. Heroes, the photo and the back key do nothing else before: the battle can end in the middle of
    /// an order, and the next press is still meant for it.
    /// </summary>
    private bool HurryOn()
    {
        var results = Get<EndMatchResultsComponent>()!;
        var isCounting = results.isCounting;
        if (isCounting) results.CountAtOnce();
        return isCounting;
    }

    private void Choose(Result result)
    {
        if (state == WindowState.Shown) End((int)result);
    }

    protected override void OnDestroyed()
    {
        if (server != null) server.Changed -= HearServer;
        base.OnDestroyed();
    }
}
