using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Events.Rules;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Gameplay.Summary;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.Profiles;
using VL2.UI;
using VL2.Views.Ground;
using static VL2.Managers.Multiplayer.MatchPreparation;
using State = VL2.Managers.Multiplayer.MatchPreparation.State;

namespace VL2.Matches;

/// <summary>
/// Prepares a match and then starts it. The screen is invisible at first, so that it doesn't appear for a match that loads at once. It closes when
/// the match has started.
/// </summary>
public sealed partial class WaitingScreen : Container
{
    /// <summary>Seconds until the screen becomes visible, so that it doesn't appear for a match that loads faster.</summary>
    private const float Unseen = 0.5f;

    /// <summary>Seconds after which the player can cancel their return to a match, because the server may never let them in.</summary>
    private const float ReturnTimeout = 10;

    /// <summary>Whether a landscape hides the previous screen.</summary>
    private bool covers;
    private Pictures pictures = null!;

    /// <summary>The strength of the computer players in a local match.</summary>
    private AIComplexity complexity;
    private State? shownState;

    /// <summary>The name of the requested match type; empty if there is none to show.</summary>
    private LocalizationKey kind;

    /// <summary>The player's hero whose possible rating change is shown; null for none.</summary>
    private ProfileHero? ratedHero;

    /// <summary>The match once it has started; null before. This screen stays open until the match has faded in above it.</summary>
    private GameplayScreen? match;

    /// <summary>
    /// Whether the screen is visible. It appears after <see cref="Unseen"/> seconds, or earlier if the search has found other people.
    /// </summary>
    private bool isSeen => shownState != null || preparation.age >= Unseen || preparation is { state: State.Found, result.isShared: true };

    public MatchPreparation preparation { get; private set; } = null!;

    private MapHeader? map => preparation.result is { } match ? DatabaseManager.instance.matches.FindMap(match.mapId, match.pack) : null;

    /// <summary>Searches for opponents on the match server.</summary>
    /// <param name="covers">Whether to hide the previous screen behind a landscape.</param>
    public void OnParametersPass(Pictures pictures, Matching.Parameters parameters, bool covers)
    {
        this.covers = covers;
        var ratedHero = (BattleType)parameters.matcher == BattleType.Rating ? SocialUtils.player.GetHeroItem(parameters.heroClientId) : null;
        OnParametersPass(pictures, new MatchSearch(pictures, parameters).Begin(), ratedHero, parameters.FindKind());
    }

    /// <param name="match">The match to which the player returns.</param>
    public void OnParametersPass(Pictures pictures, MatchConnectionManager.OngoingMatch match)
    {
        OnParametersPass(pictures, MatchSearch.Return(pictures, match));
        if (map is { } known) LocalPlayerSeat.SetPerspective(known, match.match);
    }

    /// <param name="preparation">The preparation of a match that a <see cref="GameplayComponent"/> shows.</param>
    /// <param name="ratedHero"><inheritdoc cref="ratedHero" path="/summary"/></param>
    /// <param name="kind"><inheritdoc cref="kind" path="/summary"/></param>
    public void OnParametersPass(Pictures pictures, MatchPreparation preparation, ProfileHero? ratedHero = null, LocalizationKey kind = default)
        => (this.pictures, this.preparation, this.ratedHero, this.kind) = (pictures, preparation, ratedHero, kind);

    /// <param name="match">The players and seats of a local match.</param>
    public void OnParametersPass(Pictures pictures, Matching.Parameters parameters, Matching.Result match)
    {
        CustomRulesManager.Test(match);
        Prepare(pictures, match, parameters, () => new(pictures, MatchFactory.Create(map!, match, parameters)));
    }

    /// <param name="setup">The setup of a local match.</param>
    public void OnParametersPass(Pictures pictures, BattleSetup setup)
    {
        CustomRulesManager.Test(setup.matchingResult);
        Prepare(pictures, setup.matchingResult, setup.matchingParameters, () => new(pictures, setup), setup.startParameters);
    }

    /// <param name="script">The recording of a past match.</param>
    /// <param name="from">The tick at which the replay starts.</param>
    /// <param name="friend">The id of the player to follow, on maps where each player sees a separate part; 0 for none.</param>
    public void OnParametersPass(Pictures pictures, ReplayData script, long from = 0, long friend = 0)
    {
        Prepare(pictures, script.matchingResult, new() { withoutGameplayTimeout = true }, () => Replay.Open(pictures, script, from, friend),
            script.startParameters, _ => LandPaintingCheck.HasPassed(pictures, map));
        LocalPlayerSeat.SetPerspective(map!, script.matchingResult);
    }

    public override void OnInit()
    {
        base.OnInit();
        Get<BackgroundComponent>()!.board = tip;
        preparation.Changed += OnChanged;
        PerformanceTracking.instance.OnConnectedToMatch(); // measures the memory in use before the match is loaded
        if (isSeen) ShowMatch(preparation.state);
        else view.alpha = 0;
    }

    /// <summary>
    /// Notifications appear only during the search. After it, they could lead the player away from a match for which other people wait.
    /// </summary>
    public override Vector2? FindPlaceForNotice(Vector2 size) => preparation.state == State.Matching ? base.FindPlaceForNotice(size) : null;

    /// <summary>
    /// Whether the player can cancel. While they return to a match, they can't cancel for the first seconds, because an accidental press would give
    /// up the match.
    /// </summary>
    public override bool CanMoveBack() => preparation.joinMode != JoinMode.Return || preparation.age > ReturnTimeout;

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        preparation.Leave();
    }

    /// <summary>Cancels the preparation here as well, because after an error the window can be destroyed without being hidden first.</summary>
    protected override void OnDestroyed()
    {
        preparation.Changed -= OnChanged;
        preparation.Leave();
        base.OnDestroyed();
    }

    protected override void Draw(Painter painter)
    {
        if (covers) DefaultPageBackground.Draw(painter, size);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!isOnScreen) return;
        if (match is { state: not WindowState.Showing })
        {
            End();
            HideAtOnce();
            return;
        }
        back.active = CanMoveBack();
        if (FastLoader.CanContinue(preparation)) preparation.Update(elapsed);
        if (!isSeen || !isOnScreen) return;
        view.alpha = float.Min(1, view.alpha + elapsed / Theme.showTime);
        if (shownState != preparation.state) ShowMatch(preparation.state);
        ShowProgress();
    }

    /// <param name="look">The appearance of the landscape, used if the match doesn't contain one.</param>
    private void Prepare(Pictures pictures, Matching.Result match, Matching.Parameters parameters, Func<GameplayComponent> load,
        BattleStartParameters? look = null, Func<Matching.Result, bool>? canLoad = null)
    {
        complexity = parameters.aiComplexity;
        var land = new LandPaintingWait(pictures, look);
        OnParametersPass(pictures, new MatchPreparation(match, parameters, () => load().battle)
        {
            canLoad = canLoad ?? (_ => true), paint = land.Begin, canShow = () => land.isOver,
        });
    }

    private void OnChanged(State state)
    {
        if (state == State.Loading && map is { } known) LocalPlayerSeat.SetPerspective(known, preparation.result!);
        if (state == State.Started) StartMatch();
        else if (state == State.Left)
        {
            Hide(); // returns to the previous screen
            OnlinePlay.Explain(pictures, preparation);
        }
    }

    private void ShowMatch(State state)
    {
        var isNew = shownState is null or State.Matching || state == State.Matching;
        shownState = state;
        Get<GameInfoComponent>()!.SetInfo(preparation.result, map, kind, FindStep(state), complexity, ratedHero);
        if (!isNew) return;
        if (map != null) LocalPlayerSeat.SetPerspective(map, preparation.result!);
        Get<PlayersListComponent>()!.SetPlayers(map == null ? [] : Contender.FindAll(map, preparation.result!),
            isTeamMatch: preparation.result?.mode == Mode.COOP, hasCards: map?.isForMany == false);
        Get<BackgroundComponent>()!.SetMap(map, preparation.result);
        Get<TipsComponent>()!.SetMap(map);
        if (preparation.result is { isShared: true }) Sound.Play("match/found");
    }

    private LocalizationKey FindStep(State state) => state switch
    {
        _ when preparation.joinMode == JoinMode.Watch => "Waiting|Watching",
        State.Matching when preparation.hasRestarted => "Waiting|SearchingAgain",
        State.Matching => "Waiting|Searching",
        State.Found => "Waiting|Found",
        _ => "Waiting|Loading",
    };

    /// <summary>Shows how long the search can still take, or how far each player has loaded.</summary>
    private void ShowProgress()
    {
        var isSearching = preparation.state == State.Matching && preparation.joinMode != JoinMode.Watch;
        bar.active = isSearching;
        bar.SetValue(preparation.searchTime / LongestSearch);
        tip.active = preparation.result == null || !WindowSystem.isScreenLow;
        Get<FoundPlayersComponent>()!.SetInfo(isSearching ? preparation.company : null);
        bar.label.SetText("Waiting|Computers", float.Max(0, MathF.Ceiling(LongestSearch - preparation.searchTime)));
        if (preparation.state is State.Loading or State.WaitingForOthers) Get<PlayersListComponent>()!.SetProgress(preparation.progress);
    }

    private void StartMatch()
    {
        var gameplay = ((LocalBattleView)preparation.battle!.host.view).root;
        match = WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(gameplay));
        Application.RequestAttention(); // players may use another program during a long wait
    }
}
