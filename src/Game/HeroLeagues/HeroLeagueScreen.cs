using KX.Engine;
using Stage.Windows;
using VL2.Features;
using VL2.Heroes;
using VL2.Leaderboards;
using VL2.Online;
using VL2.People;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.HeroLeagues;

/// <summary>The weekly league of one of the player's heroes.</summary>
public sealed partial class HeroLeagueScreen : HeroScreen
{
    /// <summary>Seconds between updates of the ranking.</summary>
    private const double Pause = 60;

    /// <summary>Seconds to wait after the end of the week, until the server has started the next one.</summary>
    private const double Turn = 2;

    /// <summary>The last known ranking of each hero, which is shown until the current one has been loaded.</summary>
    private readonly Dictionary<int, HeroLeagueTO> known = [];
    private double nextRequest;

    public override void OnInit()
    {
        base.OnInit();
        FeaturesManager.MarkAsKnown(FeatureId.HeroLeagues);
        this.Follow(ShowPortraits, CallbackEventType.HeroesChanged);
    }

    protected override void SetInfo(ProfileHero hero)
    {
        figure.SetInfo(hero.info!);
        ShowPortraits();
        if (known.TryGetValue(hero.heroId, out var league)) Show(league);
        Ask();
        if (league == null) loading.SetEmpty(); // the visible ranking belongs to another hero
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (state == WindowState.Shown && Frame.RealTime > nextRequest) Ask();
    }

    /// <summary>Shows the goal only together with the ranking, because both must belong to the same hero.</summary>
    protected override void LateUpdate(float elapsed)
    {
        goal.active = leaderboard.isActiveInTree;
        base.LateUpdate(elapsed);
    }

    private void Ask()
    {
        nextRequest = Frame.RealTime + Pause;
        loading.Load(() => hero, Ask, ShowKnown);
    }

    private void Ask(ProfileHero hero, Action onAnswer)
    {
        // loaded again, because the rewards in this table depend on the player's progress
        ServerTables.instance.heroLeagues.Fetch(_ => NetworkManager.GetHeroLeague(hero.heroId, response =>
        {
            if (!IsDestroyed && response.data is { } league) Note(hero, league);
            onAnswer();
        }));
    }

    private void Note(ProfileHero hero, HeroLeagueTO league)
    {
        known[hero.heroId] = league;
        nextRequest = Math.Min(nextRequest, Frame.RealTime + league.secondsTimeRemaining + Turn);
        hero.heroLeague.SetInfo(SocialUtils.player, league);
        ShowPortraits();
    }

    internal void Show(HeroLeagueTO league)
    {
        goal.SetInfo(hero, league);
        loading.SetFilled();
        leaderboard.SetRows([.. LeagueRows.Of(league)]);
    }

    /// <summary>Shows the last known ranking of the hero. Returns false if there is none.</summary>
    private bool ShowKnown()
    {
        if (known.TryGetValue(hero.heroId, out var league))
        {
            Show(league);
            return true;
        }
        loading.SetEmpty();
        return false;
    }

    private void ShowPortraits() => faces.Fill<LeaguePortraitComponent>(heroes.Length, (portrait, index) =>
    {
        portrait.SetInfo(heroes[index], isChosen: heroes[index] == hero);
        portrait.SetCallback(() => Choose(heroes[index]));
    });

    private void Visit(LeaderboardPlayer player) => ProfilePopupScreen.Open(player, "HeroLeague|RivalTokens", hero.info);
}
