using Server.Battles.Matchmaking;
using Server.Economy;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Scripts;

namespace Tools.League;

/// <summary>Matches between equals with the special rules of event battles.</summary>
internal sealed class SpecialMatches(LeagueOptions options)
{
    private const double LargestShare = 1.2, MaxUndecided = 0.05;

    private readonly MapHeader[] maps = [.. options.maps.Where(EventMatchRules.IsFor)];

    /// <returns>Whether nearly all matches are decided, all can be replayed identically, and all places have fair chances.</returns>
    public bool Play()
    {
        Console.WriteLine($"{"Rules",-16}{"Undecided",10}{"Replay fails",13}{"Minutes",9}{"Longest",9}  How often each place wins (1 is fair), on maps for 2, 3 and 4 players");
        var sets = DatabaseManager.GetFiltered<CustomRulesInfo>(rules => rules.name.StartsWith(EventBattle.Folder, StringComparison.Ordinal)
            && options.IsMeasured(GetName(rules)));
        return sets.OrderBy(GetName, StringComparer.Ordinal).ToList().ConvertAll(Play).TrueForAll(isGood => isGood);
    }

    private static string GetName(CustomRulesInfo rules) => rules.name[EventBattle.Folder.Length..];

    private bool Play(CustomRulesInfo rules)
    {
        var matches = Enumerable.Range(0, options.special)
            .Select(match => options.MakeEqual(maps[match % maps.Length], match) with { specialRules = [rules.clientId] }).ToList();
        var played = options.RunAll(matches, PlayTwice);
        var (undecided, outOfStep) = (played.Count(match => match.result.isUndecided), played.Count(match => !match.isInStep));
        var minutes = Array.ConvertAll(played, match => match.result.minutes);
        var sizes = played.Select(match => match.result).Where(result => !result.isUndecided)
            .GroupBy(result => result.match.players.Length).OrderBy(size => size.Key).Select(size => size.ToArray()).ToArray();
        var isGood = outOfStep == 0 && undecided <= MaxUndecided * played.Length && sizes.All(IsFair);
        var shares = sizes.Select(size => string.Join(' ', LeagueResultTable.GetShares(size).Select(share => $"{share:0.00}")));
        Console.WriteLine($"{GetName(rules),-16}{undecided,10}{outOfStep,13}{minutes.Average(),9:0.0}{minutes.Max(),9:0.0}  "
            + $"{string.Join("   ", shares)}{(isGood ? "" : " !")}");
        return isGood;
    }

    /// <summary>Plays a match, then replays it from its commands and compares the final states.</summary>
    private static (LeagueMatchResult result, bool isInStep) PlayTwice(LeagueMatch match)
    {
        var battle = match.PlayToTheEnd();
        var again = MatchRun.PlayAgain(ReplayData.Of(battle)).battle;
        return (match.Describe(battle), battle.currentState.GetFullHash() == again.currentState.GetFullHash());
    }

    private static bool IsFair(LeagueMatchResult[] decided)
    {
        var deviation = Math.Sqrt((decided[0].match.players.Length - 1.0) / decided.Length);
        return LeagueResultTable.GetShares(decided).Max() <= LargestShare + LeagueOptions.MaxDeviations * deviation;
    }
}
