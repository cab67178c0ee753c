using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Server.People;

/// <summary>The battles of an event, which can cost the event's tokens.</summary>
internal sealed class BattlePart() : EventPart<EventBattle>(rules => rules.battle)
{
    public override void Show(ChallengeItemTO record)
    {
        var all = occurrence.rules.matches is { kind: null } usual ? usual : new();
        record.battle = new()
        {
            like = (int)rules.like,
            rules = rules.FindRules(context.server.records, context.FindNextRules(occurrence.rules.number)),
            tokens = rules.tokens,
            pointsForVictory = all.GetWin(seen.hasPass) + (rules.points?.win ?? 0),
            pointsForNewWinner = rules.points is { newWinner: > 0 and var own } ? own : all.newWinner, // the battle's bonus replaces the usual one
        };
    }

    public bool CanFight() => phase == ChallengePhase.Active && context.person.eventTokens.GetValueOrDefault(occurrence.rules.number) >= rules.tokens;

    /// <summary>
    /// Takes the tokens for a battle that has begun. If the player has spent them on something else while searching for opponents, the balance
    /// becomes negative, so that nobody pays for two things with the same tokens.
    /// </summary>
    public void Pay()
    {
        var (tokens, number) = (context.person.eventTokens, occurrence.rules.number);
        if (rules.tokens > 0) tokens[number] = tokens.GetValueOrDefault(number) - rules.tokens;
    }

    public override int Count(EventMatch match) => match.isOwn && rules.points != null ? match.Count(rules.points) : 0;

    public override void End(RewardGrant grant, DropItemResponseTO.EventEndTO eventEnd) { }
}
