using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Server.People;

/// <summary>The race of an event: a contest that lasts as long as the event.</summary>
internal sealed class RacePart() : EventPart<Contest>(rules => rules.race)
{
    private EventContest race => new(occurrence, day: 0);

    /// <summary>Does nothing, since the race is sent with the profile.</summary>
    public override void Show(ChallengeItemTO record) { }

    public override void Show(ChallengesTO.ChallengeTO record)
    {
        if (phase > ChallengePhase.Soon) record.challengeRace = ContestMapper.OfRace(context, race);
    }

    public override void OnMatchPoints(EventMatch match, int points)
    {
        if (points > 0 && !race.IsOver(context.now)) race.Add(context, points);
    }

    /// <summary>Does nothing, since <see cref="ContestPrizes"/> ends the contests.</summary>
    public override void End(RewardGrant grant, DropItemResponseTO.EventEndTO eventEnd) { }
}
