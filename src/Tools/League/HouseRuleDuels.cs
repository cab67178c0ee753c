using VL2.Database;
using VL2.Database.Managers;

namespace Tools.League;

/// <summary>
/// Measures how much a special rule of a <see cref="BotFriendInfo"/> helps. Two equal players fight, but only one of them has the rule. This can also
/// happen in real matches, so the rule must not be decisive.
/// </summary>
internal sealed class HouseRuleDuels(LeagueOptions options)
{
    private const double MaxWon = 0.6;

    private readonly MapHeader[] maps = options.mapsForTwo;

    /// <returns>Whether no rule wins too often.</returns>
    public bool Play()
    {
        var rules = DatabaseManager.GetFiltered<BotFriendInfo>().SelectMany(FindRules)
            .Distinct().Where(rule => options.IsMeasured(GetName(rule))).OrderBy(GetName, StringComparer.Ordinal).ToList();
        if (rules.Count > 0) Console.WriteLine($"\n{"Neighbour's rule",-16}{"Won",10}{"Undecided",13}{"Minutes",9}");
        return rules.ConvertAll(Play).TrueForAll(isGood => isGood);
    }

    private static IEnumerable<CustomRulesInfo> FindRules(BotFriendInfo neighbour) => neighbour.playerCustomRules.Concat(neighbour.botCustomRules)
        .Concat(neighbour.configsByLeague.Select(item => item.customRulesInfo).OfType<CustomRulesInfo>());

    private static string GetName(CustomRulesInfo rule) => Path.GetFileName(rule.name);

    private bool Play(CustomRulesInfo rule)
    {
        var results = options.RunAll([.. Enumerable.Range(0, options.special).Select(match => Seat(match, rule))], match => match.Play());
        var won = results.Average(result => result.GetScore(result.match.growth!.Value.place));
        var isGood = won <= MaxWon + LeagueOptions.MaxDeviations * Math.Sqrt(0.25 / results.Length);
        Console.WriteLine($"{GetName(rule),-16}{won,10:P1}{results.Count(result => result.isUndecided),13}"
            + $"{results.Average(result => result.minutes),9:0.0}{(isGood ? "" : " !")}");
        return isGood;
    }

    /// <summary>Each seed is played twice, with swapped places.</summary>
    private LeagueMatch Seat(int match, CustomRulesInfo rule) => options.MakeEqual(maps[match / 2 % maps.Length], match / 2) with
    {
        growth = (match % 2, user => user.sharedModifiers = [rule.clientId]),
    };
}
