using Stage.Input;
using Stage.Windows;
using VL2.Boards;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Prompts;

namespace VL2.Seasons.Places;

/// <summary>The rankings of the season: for each league, for each hero, and for everyone.</summary>
public sealed partial class LeaderboardScreen : Container
{
    /// <summary>All leagues, the lowest first.</summary>
    private readonly LeagueInfo[] all = LeagueInfo.GetAll();

    /// <summary>The rankings of all leagues, followed by the ranking of the whole season.</summary>
    private readonly SeasonLeaderboard[] leagueBoards;
    private readonly Dictionary<int, SeasonLeaderboard> heroBoards = [];

    public LeaderboardScreen()
    {
        var last = new LastSeenPlace();
        leagueBoards = [.. all.Select(league => SeasonLeaderboard.OfLeague(league.leagueIndex, last)), SeasonLeaderboard.OfAll(last: last)];
    }

    internal IEnumerable<SeasonLeaderboard> boards => leagueBoards.Concat(heroBoards.Values);

    internal override ButtonPrompt[] ownPrompts => [new("Prompt|League", PadButton.LeftShoulder, PadButton.RightShoulder)];

    private int ownLeague => int.Clamp(SocialUtils.player.leagueIndex, 0, all.Length - 1);

    public override WindowObject? GetNavigationDefault() => leagues.current;

    public override void OnInit()
    {
        base.OnInit();
        village.SetOwner();
        Follow(leagueBoards[ownLeague]);
        beside.alpha = 0; // hidden until the ranking is loaded, or until loading fails
        places.Changed += Follow;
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
        if (!heroBoards.TryGetValue(hero, out var board)) heroBoards.Add(hero, board = SeasonLeaderboard.OfHero(hero));
        places.Show(board);
    }

    private void ShowLeague(int index)
    {
        foreach (var row in heroes) row.Select(0);
        places.Show(leagueBoards[index]);
    }

    /// <summary>Updates the panel beside the ranking.</summary>
    private void Follow(SeasonLeaderboard board)
    {
        if (beside.alpha == 0) beside.motion.Appear();
        beside.alpha = 1;
        var hero = HeroesManager.GetInfo(heroBoards.FirstOrDefault(entry => entry.Value == board).Key);
        figure.active = hero != null;
        best.active = hero == null;
        if (hero != null)
        {
            figure.SetInfo(hero);
            gains.SetInfo(hero);
            return;
        }
        var league = all.ElementAtOrDefault(Array.IndexOf(leagueBoards, board));
        if (league != null) gains.SetInfo(league, board.known);
        else gains.SetInfo(board.known);
        best.SetInfo([.. board.rows.OfType<LeaderboardPlayer>().Take(3)], league?.color ?? Theme.wood);
    }
}
