using KX.Content;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Seasons.Rankings;

/// <summary>The rewards of the selected ranking, and the player's progress towards the next league.</summary>
internal sealed class LeaderboardRewardsComponent : PanelComponent
{
    private const float NextSize = 40;
    private const int MaxGains = 3;

    private readonly Group way = new() { layout = LineLayout.Row(Theme.smallGap) };
    private readonly ProgressComponent bar = new();
    private readonly LeagueBadgeComponent next = new(NextSize);
    private readonly ListComponent gains = new() { template = () => new LeaderboardRewardComponent(), layout = LineLayout.Row(Theme.smallGap) };
    private readonly TextComponent note = CreateNote(), bestOfDay = CreateNote();

    public LeaderboardRewardsComponent() : base(PanelKind.Wood)
    {
        (layout, padding) = (LineLayout.Column(Theme.smallGap), (Theme.gap, 10, Theme.gap, 18));
        Add(way);
        way.Add(bar.Grow().Align(Align.Stretch, Align.Center));
        way.Add(next);
        Add(gains);
        Add(note);
        Add(bestOfDay);
    }

    /// <summary>Shows the rewards of a league.</summary>
    public void SetInfo(LeagueInfo league, BoardTO? leaderboard)
    {
        color = league.color;
        var terms = league.terms;
        var gains = new List<LeaderboardReward>();
        var isAhead = league.leagueIndex > SocialUtils.player.leagueIndex;
        if (isAhead && terms is { chestId: > 0 }) gains.Add(new("Places|OnArrival")
        {
            cargo = CraftManager.MakeCargo(GiftType.Chest, terms.chestId, 1), league = league.leagueIndex,
        });
        if (leaderboard?.leagueRewards?.ElementAtOrDefault(league.leagueIndex) is { currency.count: > 0 } end)
            gains.Add(new("Places|AtTheEnd") { cargo = end });
        if (terms is { chestGold: > 0 }) gains.Add(new("Places|Chests") { goldPercent = terms.chestGold });
        Show(gains);
        note.active = bestOfDay.active = false;
        ShowWay(league);
    }

    /// <summary>Shows the prizes for the best places of the season, and the player with the most victories today.</summary>
    public void SetInfo(BoardTO? leaderboard)
    {
        color = null;
        Show((leaderboard?.seasonAdditionalRewards ?? []).Select(prize => Describe(prize.startPlace, prize.endPlace, prize.rewards)));
        Explain("Places|Prizes");
        way.active = false;
        bestOfDay.active = leaderboard?.bestPlayer != null;
        if (leaderboard?.bestPlayer is { } person)
            bestOfDay.SetText(() => Localization.Get("Places|BestToday", PremiumUsernameComponent.GetCaption(person.name), person.wins));
    }

    /// <summary>Shows the weekly rewards for the places in a hero's league.</summary>
    public void SetInfo(HeroInfo hero)
    {
        color = hero.GetLook().color;
        var league = SocialUtils.player.GetHeroItem(hero.clientId)?.heroLeague.data?.leagueId ?? 0;
        Show((ServerTables.instance.heroLeagues.data.leaguesInfo ?? []).Where(group => group.leagueId == league)
            .Select(group => Describe(group.fromPlace, group.toPlace, group.rewards)));
        Explain("Places|HeroLeague");
        way.active = bestOfDay.active = false;
    }

    private static LeaderboardReward Describe(int from, int to, CargoTO[]? rewards)
        => new(from == to ? "Board|Place" : "Board|Places", from, to) { cargo = rewards?.FirstOrDefault() };

    private static TextComponent CreateNote()
        => new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 2, bestFit = true, color = Theme.chalk };

    private void Explain(LocalizationKey text)
    {
        note.active = gains.active;
        note.SetText(text);
    }

    private void Show(IEnumerable<LeaderboardReward> all)
    {
        var shown = all.Take(MaxGains).ToArray();
        gains.active = shown.Length > 0;
        gains.Fill<LeaderboardRewardComponent>(shown.Length, (item, index) => item.SetInfo(shown[index]));
    }

    /// <summary>Shows the progress from the player's current league to the next one.</summary>
    private void ShowWay(LeagueInfo league)
    {
        var player = SocialUtils.player;
        var rating = int.Max(player.season.bestRating, player.leagueRating);
        var above = LeagueInfo.Get(league.leagueIndex + 1)?.terms;
        way.active = league.leagueIndex == player.leagueIndex && above is { rating: > 0 };
        if (!way.active) return;
        var begin = league.terms?.rating ?? 0;
        bar.SetValue((rating - begin) / (float)(above!.rating - begin));
        bar.label.SetValue(rating, TextComponent.Share, goal: above.rating);
        next.SetInfo(league.leagueIndex + 1);
    }
}

/// <summary>A reward for a place or league, with its condition.</summary>
internal sealed record LeaderboardReward(LocalizationKey text, params object[] parameters)
{
    public CargoTO? cargo { get; init; }

    /// <inheritdoc cref="RewardItemComponent.league"/>
    public int league { get; init; }

    /// <summary>The additional gold in all chests, in percent; 0 for other rewards.</summary>
    public int goldPercent { get; init; }
}

/// <inheritdoc cref="LeaderboardReward"/>
internal sealed class LeaderboardRewardComponent : WindowComponent
{
    private const float RewardSize = 56;

    private readonly RewardItemComponent reward = new(RewardSize);
    private readonly PanelComponent share = new(PanelKind.Hollow) { padding = 4 };
    private readonly TextComponent percent = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly TextComponent reason = new() { role = TextRole.Small, maxLines = 4, bestFit = true, color = Theme.chalk };

    public LeaderboardRewardComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(reward.Align(Align.Center));
        Add(share.Size(RewardSize, RewardSize).Align(Align.Center));
        share.Add(new ImageComponent { picture = "icon/coins" }.Margin((0, 0, 0, 12)));
        share.Add(percent.Align(Align.Stretch, Align.End));
        Add(reason.Grow().Align(Align.Stretch, Align.Center));
        this.Grow();
    }

    public void SetInfo(LeaderboardReward gain)
    {
        (reward.active, share.active) = (gain.cargo != null, gain.goldPercent > 0);
        reward.league = gain.league;
        if (gain.cargo != null) reward.SetInfo(gain.cargo);
        percent.SetValue(gain.goldPercent, "+{0}%");
        reason.SetText(gain.text, gain.parameters);
    }
}
