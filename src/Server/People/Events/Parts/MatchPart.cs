using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Server.People;

/// <summary>What all matches bring for an event.</summary>
internal sealed class MatchPart() : EventPart<MatchPoints>(rules => rules.matches)
{
    public override void Show(ChallengeItemTO record)
    {
        (record.pointsForVictory, record.pointsForDefeat, record.tokensForVictory) = (rules.GetWin(seen.hasPass), rules.defeat, rules.tokens);
        record.bonusPointsOnWinPass = rules.passWin;
        if (rules.counts.Length > 0) record.goal = turn.economy.quests.FindGoal(rules.counts) + 1;
    }

    public override int Count(EventMatch match)
    {
        if (match.own.win && rules.tokens > 0) match.loot.Add(new EventTokens { id = days.rules.number, count = rules.tokens });
        return match.Count(rules);
    }

    public override void End(Loot loot, DropItemResponseTO.EventEndTO word) { }
}
