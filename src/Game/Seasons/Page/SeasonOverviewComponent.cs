using KX;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.Seasons.Rankings;

namespace VL2.Seasons;

/// <summary>
/// Shows the season, the player's league, and the next reward with the number of victories needed for it. A button takes all available rewards.
/// </summary>
internal sealed class SeasonOverviewComponent : WindowComponent
{
    /// <summary>The minimum width at which the next reward is beside the panels of the season and the league instead of below them.</summary>
    public const float WidthForAll = 1080;

    private const string WelcomedKey = "Season.Welcomed";
    private const float WidthOfBoards = 570, Gap = 12;

    private readonly SeasonBannerComponent season = new();
    private readonly LeagueButtonComponent league = new();
    private readonly Group boards = new() { layout = LineLayout.Row(Gap) };
    private readonly RoadGuideComponent next = new();
    private bool isColumn;

    public SeasonOverviewComponent()
    {
        layout = LineLayout.Row(Gap);
        Add(boards);
        boards.Add(season.Grow());
        boards.Add(league.Grow());
        Add(next.Grow());
    }

    /// <summary>Whether the explanation of both roads is shown.</summary>
    public bool showsRules { get; private set; }

    public override Vector2 Measure(Vector2 available)
    {
        var isNarrow = available.x < WidthForAll;
        if (isNarrow != isColumn)
        {
            isColumn = isNarrow;
            layout = new LineLayout(isColumn, Gap);
        }
        boards.Width(isNarrow ? float.NaN : WidthOfBoards);
        return base.Measure(available);
    }

    public void UpdateInfo(SeasonInfo info)
    {
        season.SetInfo(info);
        league.active = SocialUtils.player.knowsRating;
        league.UpdateInfo();
        var reward = SeasonRoads.FindNext();
        var ready = SeasonRoads.GetReady().ToArray();
        next.SetInfo(reward?.reward, ready, reward?.victories ?? 0, SeasonRoads.TakeAll);
        if (reward is { isRated: true } && ready.Length == 0) next.Say("Season|NextByRating", reward.victories);
        showsRules = IsStranger();
        if (showsRules) next.Say("Season|Welcome");
    }

    /// <summary>Whether the player needs the explanation of both roads. It is shown until they have taken their first reward from a road.</summary>
    private static bool IsStranger()
    {
        var player = SocialUtils.player;
        if (player.season.roadTaken is [_, ..] || player.season.freeTaken is [_, ..]) player.binDataRaw.Set(WelcomedKey, 1);
        return player.binDataRaw.Get(WelcomedKey) == 0;
    }
}

/// <summary>The name and number of the season, and its remaining time.</summary>
internal sealed class SeasonBannerComponent : PanelComponent
{
    private const float PictureSize = 72;

    private readonly ImageComponent picture = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 2, bestFit = true };
    private readonly SeasonTimeComponent time = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };

    public SeasonBannerComponent() : base(PanelKind.Wood)
    {
        (layout, padding) = (LineLayout.Row(Theme.smallGap), (Theme.gap, 4, Theme.gap, 12));
        Add(picture.Size(PictureSize, PictureSize).Align(Align.Center));
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Center));
        texts.Add(title);
        texts.Add(time);
    }

    public void SetInfo(SeasonInfo season)
    {
        color = season.color;
        picture.picture = season.iconResource;
        title.SetText(season.title);
        time.SetTime(GetSecondsLeft);
    }

    private static double GetSecondsLeft()
    {
        var challenges = SocialUtils.player.challenges;
        return challenges.GetBattlePass() is { } pass && challenges.GetSeconds(pass) is > 0 and var seconds ? seconds : -1;
    }
}

/// <summary>The season's number and remaining time. Profiles refer to seasons by this number.</summary>
internal sealed class SeasonTimeComponent : CountdownComponent
{
    protected override void Write(long seconds)
    {
        if (seconds < 0 || SocialUtils.player.challenges.GetBattlePass() is not { } season) base.Write(seconds);
        else SetText(() => Localization.Get("Season|Numbered", season.seasonId, TimeText.Write(seconds)));
    }
}

/// <summary>A button with the player's league, place and rating, which opens the rankings of the season.</summary>
internal sealed class LeagueButtonComponent : ButtonComponent
{
    private const float BadgeSize = 68, ArrowSize = 22;

    private readonly LeagueBadgeComponent badge = new(BadgeSize);
    private readonly TextComponent title = new() { role = TextRole.Button, maxLines = 1, bestFit = true };
    private readonly TextComponent points = new() { role = TextRole.Badge, maxLines = 1, bestFit = true };

    public LeagueButtonComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(badge);
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Center));
        texts.Add(title);
        texts.Add(points);
        Add(new ImageComponent { picture = "icon/arrow" }.Size(ArrowSize, ArrowSize).Align(Align.Center));
        SetCallback(() => WindowSystem.Show<LeaderboardScreen>());
    }

    public override string? description => $"button \"{title.text}\"";

    public void UpdateInfo()
    {
        var player = SocialUtils.player;
        var league = LeagueInfo.Get(player.leagueIndex);
        badge.SetInfo(player.leagueIndex);
        SetColor(league?.color);
        title.SetText(league?.title ?? default);
        // the best rating of the season determines the place
        if (player.leaguePlace is > 0 and var place)
            points.SetText("Season|PlaceAndRating", place, player.season.bestRating);
        else points.SetText("Season|Rating", player.eloRating);
    }
}
