using Tracora;
using VL2.Database;
using static Tools.Report.PlayerReport;

namespace Tools.Report;

/// <summary>The statistics that a server's owner is interested in.</summary>
/// <param name="players">The players who have agreed to send statistics.</param>
internal sealed class ReportTables(PlayerReport[] players)
{
    private const int Week = 7, Most = 30;

    /// <summary>The event that tells how often each hotkey was used in a battle.</summary>
    private const string Keys = "hotkey";

    /// <summary>The event for a slow response of the server.</summary>
    private const string Waits = "httpcall";

    private static readonly Dictionary<string, string> choices = new()
    {
        ["deeplink_button"] = "Copied the link for friends", ["deeplink_send"] = "Copied one that friends can follow",
        ["settings_vibration_on"] = "Switched vibration on", ["settings_vibration_off"] = "Switched vibration off",
    };

    private static readonly HeroInventoryItemRarity[] rarities = Enum.GetValues<HeroInventoryItemRarity>();

    private readonly int lastDay = players.Max(player => player.days[^1]);

    private IEnumerable<PlayerReport> lost => players.Where(player => player.isNewcomer && IsAway(player));

    public ReportTable[] all =>
    [
        new("Who plays each day", ["", "Players"],
            [.. players.SelectMany(player => player.days).CountBy(day => day).OrderByDescending(day => day.Key).Take(Most)
                .Select(day => new[] { $"{DateOnly.FromDateTime(DateTime.UnixEpoch).AddDays(day.Key):yyyy-MM-dd}", $"{day.Value}" })]),
        new("How many come back", ["", "Players", "The next day", "Within a week"], [["All", .. DescribeRetention(players)]]),
        new("What newcomers did last before they stayed away for a week", ["", "Players"], Count(lost.Select(DescribeEnd))),
        new("Where these newcomers were last", ["", "Players"],
            Count(lost.Select(player => player.Find("window_open").LastOrDefault()).OfType<TracoraEventData>()
            .Select(sentEvent => Join(sentEvent, "id")))),
        new("How far players had got when they last played", ["", "Players", "Away for a week"],
            [.. DescribeProgress("Level", "player_level"), .. DescribeProgress("Rating from", "player_league_rating"),
                .. DescribeProgress("Gold from", "player_gold"), .. DescribeProgress("Gems from", "player_gems"),
                .. DescribeProgress("Runes from", "player_runes"),
                .. DescribeProgress("Days of premium from", "player_premium_days"), .. DescribeProgress("Glyphs from", "player_glyphs"),
                .. rarities.SelectMany(rarity => DescribeProgress($"Shards, {rarity}, from", $"player_shards_{rarity}")),
                .. rarities.SelectMany(rarity => DescribeProgress($"Artifacts, {rarity}, from", $"player_artifacts_{rarity}"))]),
        DescribeVictories("Maps", key => key == "map"),
        DescribeVictories("Heroes", key => key == "hero"),
        DescribeVictories("Cards", key => key.StartsWith("card_", StringComparison.Ordinal)),
        new("Frame rates", ["", "A tenth of the players: at most", "Half of the players: at most"],
        [
            DescribeSpeed("Frames in a usual second of a battle", "median_fps"), DescribeSpeed("Frames in the worst second", "lq_fps"),
        ]),
        new("What the game needs on players' machines", ["", "A tenth of the players: at least", "Half of the players: at least"],
        [
            DescribeLoad("Megabytes of memory before a battle", MemoryBefore), DescribeLoad("Megabytes of memory after it", MemoryAfter),
            DescribeLoad("Seconds in slow frames, of a minute in menus", SlowSeconds),
        ]),
        new("Answers of the server that took more than two seconds", ["", "Players"],
            Count(players.SelectMany(player => player.Find(Waits).Select(sentEvent => Join(sentEvent, "path")).Distinct()))),
        new("What players have chosen at least once", ["", "Players"],
            Count(players.SelectMany(player => player.events.Select(sentEvent => choices.GetValueOrDefault(sentEvent.Event)).OfType<string>()
                .Distinct()))),
        new("Keys that players have used in a battle at least once", ["", "Players"],
            Count(players.SelectMany(player => player.Find(Keys).SelectMany(sentEvent => sentEvent.Attributes.Keys).Where(key => key != "player")
                .Distinct()))),
        new("Faults", ["", "Players"], Count(players.SelectMany(player => player.events.Select(DescribeError).OfType<string>().Distinct()))),
        new("Tests of variants", ["", "Players", "The next day", "Within a week", "Battles of each", "Won"],
            [.. players.GroupBy(player => player.variant).OrderBy(test => test.Key, StringComparer.Ordinal)
                .Select(test => DescribeTest(test.Key, [.. test]))]),
    ];

    private string[] DescribeTest(string name, PlayerReport[] reports)
    {
        var battles = FindBattles(reports).ToArray();
        return [name, .. DescribeRetention(reports), $"{(double)battles.Length / reports.Length:0.0}", Share(battles.Count(IsWon), battles.Length)];
    }

    private bool IsAway(PlayerReport player) => player.days[^1] + Week <= lastDay;

    private IEnumerable<string[]> DescribeProgress(string title, string key)
        => from stand in (from player in players
                          let start = player.Find("session_start").LastOrDefault(sentEvent => sentEvent.Attributes.ContainsKey(key))
                          where start != null
                          group player by ReadNumber(start, key) into alike
                          orderby alike.Count() descending
                          select alike).Take(Most)
           orderby stand.Key
           select (string[])[$"{title} {stand.Key:0}", $"{stand.Count()}", $"{stand.Count(IsAway)}"];

    private string[] DescribeRetention(PlayerReport[] reports)
        => [$"{reports.Length}", DescribeRetention(reports, 1), DescribeRetention(reports, Week)];

    /// <summary>
    /// The share of players who came back within this many days after their first day. Players who started more recently aren't counted.
    /// </summary>
    private string DescribeRetention(PlayerReport[] reports, int days)
    {
        var judged = Array.FindAll(reports, player => player.days[0] + days <= lastDay);
        return Share(judged.Count(player => player.CameBack(days)), judged.Length);
    }

    private ReportTable DescribeVictories(string title, Predicate<string> isMeant)
        => new(title, ["", "Battles", "Won"], [.. FindBattles(players)
            .SelectMany(battle => battle.Attributes.Where(line => isMeant(line.Key)).Select(line => (name: line.Value, isWon: IsWon(battle))))
            .GroupBy(battle => battle.name).OrderByDescending(battles => battles.Count())
            .Select(battles => new[] { battles.Key, $"{battles.Count()}", Share(battles.Count(battle => battle.isWon), battles.Count()) })]);

    private string[] DescribeSpeed(string title, string key)
        => DescribeMedian(title, players.Select(player => player.Find("battle_performance").Select(sentEvent => ReadNumber(sentEvent, key))));

    /// <param name="place">The index of the number in the device data.</param>
    private string[] DescribeLoad(string title, int place)
        => DescribeMedian(title, players.Select(player => player.Find("device_performance").Select(sentEvent => ReadDevice(sentEvent, place))),
            isMostFirst: true);

    /// <summary>
    /// A table row with the 10th percentile and the median, counted from the worst value. Each player counts with one value, which is their median.
    /// </summary>
    private static string[] DescribeMedian(string title, IEnumerable<IEnumerable<double>> ofPlayers, bool isMostFirst = false)
    {
        var usual = ofPlayers.Select(told => told.Order().ToArray()).Where(told => told.Length > 0)
            .Select(told => told[told.Length / 2]).Order().ToArray();
        if (isMostFirst) Array.Reverse(usual);
        return usual.Length == 0 ? [title, "–", "–"] : [title, $"{usual[usual.Length / 10]:0}", $"{usual[usual.Length / 2]:0}"];
    }

    private static IEnumerable<TracoraEventData> FindBattles(IEnumerable<PlayerReport> some) => some.SelectMany(player => player.Find("battle_end"));

    private static bool IsWon(TracoraEventData battle) => battle.Attributes.GetValueOrDefault("outcome") == "Victory";

    private static string DescribeEnd(PlayerReport player)
    {
        var end = player.events.Last(sentEvent => sentEvent.Event is not ("window_open" or Keys or Waits)
            && !sentEvent.Event.EndsWith("_performance", StringComparison.Ordinal));
        return end.Event == "battle_end" ? Join(end, "map", "outcome") : end.Event;
    }

    private static string Join(TracoraEventData sentEvent, params string[] keys)
        => string.Join(", ", keys.Select(key => sentEvent.Attributes.GetValueOrDefault(key)).OfType<string>());

    private static string? DescribeError(TracoraEventData sentEvent) => sentEvent.Event switch
    {
        "bug_report" => Join(sentEvent, "version", "system", "fault", "at"),
        "loading_progress" => $"The game hasn't started: {Join(sentEvent, "version", "system", "step")}",
        _ => null,
    };

    private static string[][] Count(IEnumerable<string> names)
        => [.. names.CountBy(name => name).OrderByDescending(line => line.Value).Take(Most).Select(line => new[] { line.Key, $"{line.Value}" })];

    private static string Share(int part, int whole) => whole == 0 ? "–" : $"{100.0 * part / whole:0} %";
}

internal sealed record ReportTable(string title, string[] head, string[][] rows);
