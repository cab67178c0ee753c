using Server.Economy;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>A match that counts for an event.</summary>
/// <param name="isWon">Whether the match counts as a victory. It doesn't if the opponents left at once.</param>
/// <param name="grant">Receives the rewards that the match brings the player.</param>
internal sealed record EventMatch(EventOccurrence occurrence, HistoryItem record, HistoryItem.Player own, bool isWon, RewardGrant grant)
{
    /// <summary>Whether it was a battle of the event.</summary>
    public bool isOwn => record.conditions == occurrence.rules.number;

    /// <summary>
    /// Returns the points that the match brings by these rules. Also remembers a hero whose first victory brings additional points.
    /// </summary>
    public int Count(MatchPoints rules)
    {
        if (rules.kind is { } kind && !IsOf(kind)) return 0;
        var isNewWinner = isWon && rules.newWinner > 0 && grant.context.person.GetProgress(occurrence).winners.Add(own.heroClientId);
        var points = isWon ? rules.GetWin(grant.context.person.ReadProgress(occurrence).hasPass) : rules.defeat;
        return points + (isNewWinner ? rules.newWinner : 0) + SumStatistics(rules.counts);
    }

    /// <summary>The sum of some of the player's statistics in this match.</summary>
    public int SumStatistics(params PlayerStatistic.Key[] keys)
        => (int)keys.Select(key => own.values?.ElementAtOrDefault((int)key) ?? 0).Where(float.IsFinite).Sum();

    /// <summary>
    /// Whether the match was of this type, or had the same way to win, such as holding the throne. For battles of events, only the type counts, since
    /// they bring points of their own.
    /// </summary>
    private bool IsOf(BattleType kind) => kind == (BattleType)record.matcher
        || record.conditions == 0 && BattleTypeRules.Of(kind) is { playersCount: 0 } rules && rules.winMode == (ModType)record.winMode;
}
