using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Summary;
using VL2.Managers.Multiplayer;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

/// <summary>Describes in one line why a match has ended as it did for the players at this machine.</summary>
public static class EndReasonText
{
    /// <summary>
    /// The texts for a victory in which all opponents have given up. There are several for variety, because most victories over computer players end
    /// like this.
    /// </summary>
    private static readonly LocalizationKey[] whiteFlags =
    [
        "End|GaveUp1", "End|GaveUp2", "End|GaveUp3", "End|GaveUp4", "End|GaveUp5", "End|GaveUp6", "End|GaveUp7", "End|GaveUp8", "End|GaveUp9",
    ];

    /// <summary>The texts for a victory in which the opponents have lost all buildings.</summary>
    private static readonly LocalizationKey[] conquests = ["End|AllTaken", "End|AllTaken2", "End|AllTaken3", "End|AllTaken4"];

    /// <summary>The texts for a defeat in which the player has lost all buildings.</summary>
    private static readonly LocalizationKey[] losses = ["End|AllLost", "End|AllLost2", "End|AllLost3", "End|AllLost4"];

    /// <param name="turns">Chooses among texts with the same meaning.</param>
    public static string Describe(PlayedMatch match, TextVariants turns)
    {
        var winners = FindWinners(match);
        var others = Array.FindAll(match.players, player => !winners.Contains(player));
        var map = Localization.Get(match.FindMap()!.GetTitle());
        if (match.outcome == LocalStatus.Draw) return DescribeDraw(match, winners, map);
        if (match.outcome == LocalStatus.Victory) return DescribeVictory(match, winners, others, turns);
        if (winners.Length == 0) return Localization.Get(match.type == BattleType.Unknown ? "Match|OutText" : "Match|OutOfMany", map);
        LocalizationKey[] conquest = match.FindMap()!.goal == MapHeader.Goal.Lanterns ? ["End|LanternOut"] : losses;
        // of several people at this machine, one can have given up while another has fought on
        var beaten = Array.Find(others, player => player is { isLocal: true, defeat: DefeatStatus.Lose }) ?? match.me ?? others[0];
        return beaten.defeat switch
        {
            DefeatStatus.Surrender => Localization.Get("End|YouGaveUp"),
            DefeatStatus.Disconnect => Localization.Get("End|YouWereGone"),
            _ => DescribeRule(match, own: others, others: winners, () => turns.Choose(conquest), "End|ThroneLost", "End|BeaconsLost",
                Name(match, winners)),
        };
    }

    /// <summary>Returns the winners. The match marks them only after a moment, but they are already clear when a single side is left.</summary>
    private static PlayedMatch.Player[] FindWinners(PlayedMatch match)
    {
        var winners = Array.FindAll(match.players, player => player.win);
        var left = Array.FindAll(match.players, player => player.defeat == DefeatStatus.None);
        if (winners.Length > 0 || left.Length == 0) return winners;
        return Array.TrueForAll(left, player => player == left[0] || match.ArePartners(player, left[0])) ? left : [];
    }

    /// <summary>Describes a draw. Tournament rules can require a certain lead, so it can be a draw although one side has more buildings.</summary>
    private static string DescribeDraw(PlayedMatch match, PlayedMatch.Player[] winners, string map)
        => winners.Length > 0 ? Localization.Get("Match|SharedText", map)
            : match.isTimeOver && match.players.DistinctBy(player => CountBuildings(match, match.players, player)).Count() > 1
            ? Localization.Get("End|TimeDraw")
            : Localization.Get("Match|DrawText", map);

    private static string DescribeVictory(PlayedMatch match, PlayedMatch.Player[] winners, PlayedMatch.Player[] others, TextVariants turns)
    {
        var names = Name(match, others);
        if (Array.TrueForAll(others, player => player.defeat == DefeatStatus.Surrender))
            return Localization.Get(turns.Choose(whiteFlags), names);
        if (Array.TrueForAll(others, player => player.defeat == DefeatStatus.Disconnect)) return Localization.Get("End|WasGone", names);
        var beaten = Array.FindAll(others, player => player.defeat is not (DefeatStatus.Surrender or DefeatStatus.Disconnect));
        var hasAnyGone = beaten.Length < others.Length;
        if (hasAnyGone && Array.TrueForAll(beaten, player => player.buildings == 0)) return Localization.Get("End|NobodyLeft", names);
        LocalizationKey[] conquest = match.FindMap()!.goal switch
        {
            _ when hasAnyGone => ["End|NobodyLeft"], // beaten players can still hold buildings such as a forge
            MapHeader.Goal.HoldOut => ["End|HeldOut"],
            MapHeader.Goal.Lanterns => ["End|LastLantern"],
            _ => conquests,
        };
        return DescribeRule(match, own: winners, others, () => turns.Choose(conquest), "End|Throne", "End|Beacons", names);
    }

    /// <summary>
    /// Returns the text for the rule that has decided the match: conquest if one side has no buildings left, or if no other rule fits.
    /// </summary>
    private static string DescribeRule(PlayedMatch match, PlayedMatch.Player[] own, PlayedMatch.Player[] others,
        Func<LocalizationKey> conquest, string throne, string beacons, string name)
    {
        var (mine, theirs) = (CountBuildings(match, own), CountBuildings(match, others));
        if (int.Min(mine, theirs) == 0) return Localization.Get(conquest(), name);
        if (match.isTimeOver) return Localization.Get("End|Time", mine, theirs);
        if (match.winMode.HasFlag(ModType.KingOfTheHill)) return Localization.Get(throne, name);
        if (match.FindMap()!.goal == MapHeader.Goal.TakeOne) return Localization.Get(own[0].win ? "End|TookOne" : "End|LostOne", name);
        return Localization.Get(match.winMode.HasFlag(ModType.Domination) ? beacons : conquest(), name);
    }

    /// <summary>
    /// Counts the buildings of the local player and their partners. If the local player isn't among the given players, it counts those of the first
    /// player and their partners.
    /// </summary>
    private static int CountBuildings(PlayedMatch match, PlayedMatch.Player[] side)
        => CountBuildings(match, side, Array.Find(side, player => player.isMe) ?? side[0]);

    private static int CountBuildings(PlayedMatch match, PlayedMatch.Player[] side, PlayedMatch.Player first)
        => side.Where(player => player == first || match.ArePartners(player, first)).Sum(player => player.buildings);

    private static string Name(PlayedMatch match, PlayedMatch.Player[] players) => string.Join(", ", players.Select(match.GetName));
}

/// <summary>
/// Names the winners among the people at this machine. If several people play there, the word "victory" alone doesn't say who has won.
/// </summary>
public static class WinnerNames
{
    /// <returns>The text; null if all or none of the people at this machine have won.</returns>
    public static string? Describe(PlayedMatch match)
    {
        var people = Array.FindAll(match.players, player => player.isLocal);
        var winners = Array.FindAll(people, player => player.win).OrderBy(player => player.userId).ToArray();
        if (winners.Length == people.Length) return null;
        return winners switch
        {
            [] => null,
            [var one] => Localization.Get("Match|Winner", LocalPlayerIds.GetNumber(one.userId)),
            [var one, var other, ..]
                => Localization.Get("Match|Winners", LocalPlayerIds.GetNumber(one.userId), LocalPlayerIds.GetNumber(other.userId)),
        };
    }
}
