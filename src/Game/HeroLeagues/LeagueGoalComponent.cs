using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Leaderboards;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.HeroLeagues;

/// <summary>Shows a hero's league, the next rival to overtake, the tokens for the next victory, and the progress to the next league.</summary>
internal sealed class LeagueGoalComponent : WindowComponent
{
    private const float SignSize = 40, BarHeight = 18;

    private readonly TextComponent title = new() { role = TextRole.Heading }, next = new() { role = TextRole.Strong }, win = new();
    private readonly TextComponent toLeague = new() { role = TextRole.Small };
    private readonly CountdownComponent time = new() { role = TextRole.Small };
    private readonly ProgressComponent row = new();

    /// <summary>Opens the list of all leagues, in which the current one is highlighted.</summary>
    private readonly InfoButtonComponent ladder = new() { meaning = "HeroLeague|Ladder" };

    public LeagueGoalComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        var head = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        head.Add(title.Grow().Align(Align.Stretch, Align.Center));
        head.Add(time.Align(Align.Center));
        head.Add(ladder);
        Add(next);
        var gain = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        var tokens = PointsKind.ofHeroes;
        gain.Add(new ImageComponent { picture = tokens.sign, purpose = tokens.purpose }.Size(SignSize, SignSize).Align(Align.Center));
        gain.Add(win.Grow().Align(Align.Stretch, Align.Center));
        Add(toLeague);
        Add(row.Height(BarHeight).Margin((0, -Theme.smallGap / 2, 0, 0)));
    }

    public void SetInfo(ProfileHero hero, HeroLeagueTO league)
    {
        title.SetText(ProfileHeroLeague.GetTitle(league.leagueId));
        ladder.SetCallback(() => Tips.Explain(ladder, new LeagueLadderComponent(hero, league.leagueId)));
        var end = Frame.RealTime + league.secondsTimeRemaining;
        time.SetTime(() => Math.Max(0, end - Frame.RealTime), "HeroLeague|Ends");
        ShowNext(hero, league);
        win.SetText("HeroLeague|NextWin", league.nextWinTokens);
        ShowLeagueProgress(league);
    }

    /// <summary>
    /// Shows the progress to the next league. In the highest league, a text says that there is no higher one, unless <see cref="next"/> already does.
    /// </summary>
    private void ShowLeagueProgress(HeroLeagueTO league)
    {
        var (won, needed) = LeagueRows.FindRow(league, league.currentWinStreak);
        row.active = needed > 0;
        toLeague.active = needed > 0 || league.GetParticipant(SocialUtils.player.serverUserId)?.position != 1;
        if (needed == 0)
        {
            toLeague.SetText("HeroLeague|Highest");
            return;
        }
        toLeague.SetText("HeroLeague|Row", won, needed);
        row.SetValue(won / (float)needed);
    }

    private void ShowNext(ProfileHero hero, HeroLeagueTO league)
    {
        var me = league.GetParticipant(SocialUtils.player.serverUserId);
        var ahead = league.participants?.LastOrDefault(person => person.position < me?.position);
        if (me == null) next.SetText("HeroLeague|NoPlace", hero.info!.GetTitle());
        else if (ahead == null) next.SetText(LeagueRows.IsHighest(league.leagueId) ? "HeroLeague|FirstOfAll" : "HeroLeague|First");
        else if (ahead.tokens - me.tokens < league.nextWinTokens) next.SetText("HeroLeague|Passes", ahead.name);
        else next.SetText("HeroLeague|Ahead", ahead.name, ahead.tokens - me.tokens);
    }
}

/// <summary>A list of all hero leagues, the highest first, each with its range of ratings. The hero's current league is highlighted.</summary>
internal sealed class LeagueLadderComponent : WindowComponent
{
    private const float SignSize = 24;

    public LeagueLadderComponent(ProfileHero hero, int current)
    {
        layout = LineLayout.Column(Theme.smallGap);
        Add(new TextComponent()).SetText("HeroLeague|Begins", hero.eloRating);
        var risen = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        risen.Add(new ImageComponent { picture = "icon/up" }.Size(SignSize, SignSize).Align(Align.Center));
        risen.Add(new TextComponent { role = TextRole.Small }.Grow().Align(Align.Center)).SetText("HeroLeague|Risen");
        foreach (var (league, from, to) in LeagueRows.FindLadder().Reverse())
        {
            var role = league == current ? TextRole.Strong : TextRole.Small;
            var line = Add(new Group { layout = LineLayout.Row(Theme.gap) });
            line.Add(new TextComponent { role = role }.Grow()).SetText(ProfileHeroLeague.GetTitle(league));
            line.Add(new TextComponent { role = role }).SetValue(to == int.MaxValue ? $"{from}+" : $"{from}\u2013{to}");
        }
    }
}
