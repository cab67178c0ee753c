using Stage.Input;
using Stage.Windows;
using VL2.Leaderboards;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Prompts;

namespace VL2.Seasons.Rankings;

/// <summary>The rankings of the season: for each league, for each hero, and for everyone.</summary>
public sealed partial class LeaderboardScreen : Container
{
    /// <summary>The name that servers already have in their statistics.</summary>
    protected override string analyticsName => "PlacesScreen";

    /// <summary>All leagues, the lowest first.</summary>
    private readonly LeagueInfo[] all = LeagueInfo.GetAll();

    /// <summary>The rankings of all leagues, followed by the ranking of the whole season.</summary>
    private readonly SeasonLeaderboard[] leagueLeaderboards;
    private readonly Dictionary<int, SeasonLeaderboard> heroLeaderboards = [];

    public LeaderboardScreen()
    {
        var last = new LastSeenPlace();
        leagueLeaderboards = [.. all.Select(league => SeasonLeaderboard.OfLeague(league.leagueIndex, last)), SeasonLeaderboard.OfAll(last: last)];
    }

    internal IEnumerable<SeasonLeaderboard> boards => leagueLeaderboards.Concat(heroLeaderboards.Values);

    internal override ButtonPrompt[] ownPrompts => [new("Prompt|League", PadButton.LeftShoulder, PadButton.RightShoulder)];

    private int ownLeague => int.Clamp(SocialUtils.player.leagueIndex, 0, all.Length - 1);

    public override WindowObject? GetNavigationDefault() => leagues.current;

    public override void OnInit()
    {
        base.OnInit();
        village.SetOwner();
        Follow(leagueLeaderboards[ownLeague]);
        beside.alpha = 0; // hidden until the ranking is loaded, or until loading fails
        ranking.Changed += Follow;
        leagues.SetInfo([.. all, null], ShowLeague);
        this.Follow(() => leagues.SetCurrent(ownLeague), CallbackEventType.LeagueIndexChanged);
    }

    public override bool OnPadButton(PadButton button)
    {
        if (button is not (PadButton.LeftShoulder or PadButton.RightShoulder)) return base.OnPadButton(button);
        leagues.Step(button == PadButton.LeftShoulder ? -1 : 1);
        return true;
    }

    internal void ShowHero(int hero)
    {
        foreach (var row in heroes) row.Select(hero);
        if (!heroLeaderboards.TryGetValue(hero, out var leaderboard)) heroLeaderboards.Add(hero, leaderboard = SeasonLeaderboard.OfHero(hero));
        ranking.Show(leaderboard);
    }

    private void ShowLeague(int index)
    {
        foreach (var row in heroes) row.Select(0);
        ranking.Show(leagueLeaderboards[index]);
    }

    /// <summary>Updates the panel beside the ranking.</summary>
    private void Follow(SeasonLeaderboard leaderboard)
    {
        if (beside.alpha == 0) beside.motion.Appear();
        beside.alpha = 1;
        var hero = HeroesManager.GetInfo(heroLeaderboards.FirstOrDefault(entry => entry.Value == leaderboard).Key);
        figure.active = hero != null;
        podium.active = hero == null;
        if (hero != null)
        {
            figure.SetInfo(hero);
            rewards.SetInfo(hero);
            return;
        }
        var league = all.ElementAtOrDefault(Array.IndexOf(leagueLeaderboards, leaderboard));
        if (league != null) rewards.SetInfo(league, leaderboard.known);
        else rewards.SetInfo(leaderboard.known);
        podium.SetInfo([.. leaderboard.rows.OfType<LeaderboardPlayer>().Take(3)], league?.color ?? Theme.wood);
    }
}
