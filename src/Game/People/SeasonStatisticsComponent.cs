using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.People;

/// <summary>The statistics of a player or one of their heroes, by season and type of match.</summary>
public sealed class SeasonStatisticsComponent : PanelComponent
{
    private const float CellWidth = 150;

    private static readonly (VariantType type, LocalizationKey title)[] kinds =
    [
        (VariantType.AllMatches, "Profile|AllKinds"), (VariantType.X2, "Regime|Duel"), (VariantType.FFA, "Profile|Melees"),
        (VariantType.Domination, "Mode|Domination"), (VariantType.KingOfTheHill, "Mode|KingOfTheHill"),
    ];

    private static readonly (LocalizationKey title, StatisticItem item, string? format)[] counts =
    [
        ("Profile|Games", StatisticItem.Games, null), ("Profile|Victories", StatisticItem.Victories, null),
        ("Profile|Defeats", StatisticItem.Defeats, null), ("Profile|WinRate", StatisticItem.WinRate, "{0}\u00a0%"),
        ("Profile|Row", StatisticItem.VictorySeries, null), ("Profile|LostRow", StatisticItem.DefeatSeries, null),
        ("Profile|Hours", StatisticItem.HoursInBattle, null), ("Profile|BestRating", StatisticItem.BestRating, null),
    ];

    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly LeagueBadgeComponent badge = new();
    private readonly TextComponent league = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly VariantsComponent seasons = new(), battles = new() { repeatAfterBorder = true };
    private readonly ListComponent numbers = new()
    {
        template = () => new Number(), layout = new GridLayout(CellWidth, Theme.gap, 2) { fillsPlace = true },
    };
    private int[] ids = [];
    private bool isAboutAll, showsRatings;
    private Func<int, SeasonStatistic?> find = _ => null;

    public SeasonStatisticsComponent()
    {
        (layout, padding) = (LineLayout.Column(Theme.smallGap), (Theme.gap, 12));
        var head = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        head.Add(title.Grow().Align(Align.Stretch, Align.Center));
        head.Add(badge);
        head.Add(league.Align(Align.Center));
        Add(seasons);
        Add(battles);
        Add(numbers.Grow());
        seasons.SetCallback(_ => Refresh());
        battles.SetCallback(_ => Refresh());
    }

    /// <summary>The selected season; 0 for all.</summary>
    private int season => ids.ElementAtOrDefault(seasons.currentIndex);

    /// <param name="ids">The ids of the seasons for which the player has statistics.</param>
    /// <param name="isAboutAll">Whether the statistics cover all heroes. Only these statistics contain a league for each season.</param>
    /// <param name="showsRatings">Whether leagues and ratings are shown.</param>
    /// <param name="find">Returns the statistics of a season; null if they aren't loaded yet. Call this method again once they are loaded.</param>
    public void SetInfo(LocalizationKey name, IEnumerable<int> ids, bool isAboutAll, bool showsRatings,
        Func<int, SeasonStatistic?> find)
    {
        var shown = season;
        (this.isAboutAll, this.showsRatings) = (isAboutAll, showsRatings);
        (this.ids, this.find) = ([0, .. ids.OrderDescending()], find);
        title.SetText(name);
        seasons.SetItems(() => [.. this.ids.Select(id => id == 0 ? Localization.Get("Profile|AllSeasons") : Localization.Get("Profile|Season", id))]);
        seasons.SetWithoutNotify(int.Max(0, Array.IndexOf(this.ids, shown)));
        seasons.active = !SocialUtils.player.isNewcomer && !SocialUtils.player.NeverOpens(FeatureId.Season);
        battles.SetItems(() => [.. kinds.Select(kind => Localization.Get(kind.title))]);
        battles.SetWithoutNotify(int.Max(0, battles.currentIndex));
        Refresh();
    }

    /// <summary>Selects the statistics of all seasons together, which are always available.</summary>
    public void ShowAll() => seasons.SetWithoutNotify(0);

    private void Refresh()
    {
        var statistic = find(season);
        ShowLeague(isAboutAll && showsRatings && statistic?.leagueRating > 0 ? LeagueInfo.Get(statistic.leagueIndex) : null);
        var fought = statistic?.GetVariantByType(kinds[battles.currentIndex].type);
        var shown = Array.FindAll(counts, count => count.item != StatisticItem.BestRating || showsRatings);
        numbers.Fill<Number>(shown.Length, (number, index) =>
        {
            var (title, item, format) = shown[index];
            // the highest rating of the season, because BestRating only covers the last days
            var count = (item == StatisticItem.BestRating ? statistic?.leagueRating : fought?.Get(item)) ?? 0;
            if (item == StatisticItem.HoursInBattle && count == 0 && fought?.Get(StatisticItem.Games) > 0) number.SetInfo(title, 1, "< {0}");
            else number.SetInfo(title, count, format);
        });
    }

    /// <summary>Shows the highest league of the selected season, or of all seasons.</summary>
    private void ShowLeague(LeagueInfo? info)
    {
        badge.SetInfo(info?.leagueIndex ?? -1);
        league.active = info != null;
        if (info != null) league.SetText(info.title);
    }

    private sealed class Number : WindowComponent
    {
        private readonly TextComponent title = new() { role = TextRole.Small, maxLines = 1, bestFit = true },
            count = new() { role = TextRole.Number };

        public Number()
        {
            layout = LineLayout.Row(Theme.smallGap);
            Add(title.Grow().Align(Align.Center));
            Add(count.Align(Align.Center));
        }

        public void SetInfo(LocalizationKey title, int count, string? format)
        {
            this.title.SetText(title);
            if (count > 0) this.count.SetValue(count, format);
            else this.count.SetValue(TextComponent.Hyphen);
        }
    }
}
