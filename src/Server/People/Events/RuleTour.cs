using Server.Economy;
using VL2.Gameplay;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>Somebody on their way through the rules of an event.</summary>
internal sealed class RuleTour(Turn turn, EventDays days)
{
    private readonly EventProgress progress = turn.person.ReadProgress(days);

    public RuleGroup group { get; } = days.rules.ruleGroup!;

    /// <summary>The place of the rules with which they have yet to win. Behind the last one there are none.</summary>
    public int next => Enumerable.Range(0, group.challenges.Length + 1).First(place => !HasWon(place));

    /// <summary>Of their next battle. Whoever has won with all of them plays by others each day.</summary>
    public int nextRules => GetRules(next < group.challenges.Length ? next : turn.person.today.number % group.challenges.Length);

    public bool HasWon(int place) => progress.rulesWon.Contains(place);

    public bool HasTaken(int place) => progress.rulesTaken.Contains(place);

    /// <summary>By this number matches and games know them.</summary>
    public int GetRules(int place) => EventBattle.FindRules(turn.server.records, group.challenges[place].rules);

    public void AddMatch(HistoryItem match, HistoryItem.Player own)
    {
        if (!own.win || match.conditions != days.rules.number || match.specialParameters == null) return;
        var played = JSON.Deserialize<BattleStartParameters>(match.specialParameters).specialRules ?? [];
        var place = Enumerable.Range(0, group.challenges.Length).Where(place => played.Contains(GetRules(place))).Append(-1).First();
        if (place >= 0) turn.person.GetProgress(days).rulesWon.Add(place);
    }

    /// <returns>With the last of them also what is for all.</returns>
    public DropItemResponseTO[] Take(int place)
    {
        if (place < 0 || place >= group.challenges.Length) throw new Refusal(ErrorCode.NOT_FOUND, "There are no such rules");
        var drop = turn.GrantOnce(progress.rulesTaken, place, HasWon(place), group.challenges[place].reward);
        return progress.rulesTaken.Count < group.challenges.Length ? [drop] : [drop, turn.Grant(group.reward)];
    }

    /// <summary>What they have won and not taken.</summary>
    public void End(Loot loot)
    {
        if (progress.rulesTaken.Count == group.challenges.Length) return;
        foreach (var place in progress.rulesWon.Where(progress.rulesTaken.Add)) loot.Add(group.challenges[place].reward);
        if (progress.rulesTaken.Count == group.challenges.Length) loot.Add(group.reward);
    }
}
