using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Server.People;

/// <summary>The points and tokens that matches bring for an event.</summary>
internal sealed class MatchPart() : EventPart<MatchPoints>(rules => rules.matches)
{
    public override void Show(ChallengeItemTO record)
    {
        record.pointsForVictory = rules.GetWin(seen.hasPass);
        record.pointsForDefeat = rules.defeat;
        record.pointsForNewWinner = rules.newWinner;
        record.tokensForVictory = rules.GetTokens(seen.hasPass);
        record.bonusPointsOnWinPass = rules.passWin;
        record.passBuyTokens = rules.passTokens;
        if (rules.counts.Length > 0) record.goal = context.economy.quests.FindGoal(rules.counts) + 1;
    }

    public override int Count(EventMatch match)
    {
        if (match.isWon) match.grant.Add(new EventTokens { id = occurrence.rules.number, count = rules.GetTokens(seen.hasPass) });
        return match.Count(rules);
    }

    public override void End(RewardGrant grant, DropItemResponseTO.EventEndTO eventEnd) { }
}
