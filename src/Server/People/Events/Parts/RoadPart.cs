using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Server.People;

/// <summary>The road of an event.</summary>
internal sealed class RoadPart() : EventPart<Road>(rules => rules.road)
{
    /// <summary>The road, with progress that can be changed.</summary>
    public RewardRoad road => new(context, rules, progress);

    /// <summary>The road, for reading only.</summary>
    public RewardRoad seenRoad => new(context, rules, seen);

    public override bool needsPoints => rules.bonusPoints > 0 || seen.passPoints < rules.steps[^1].points;

    public override int? CountPointsTo(int hero) => seenRoad.CountPointsTo(hero);

    public override void Show(ChallengeItemTO record) => seenRoad.Show(record);

    public override void Show(ChallengesTO.ChallengeTO record) => seenRoad.Show(record);

    public override void End(RewardGrant grant, DropItemResponseTO.EventEndTO eventEnd)
    {
        road.TakeAll(grant);
        eventEnd.reached = rules.steps.Count(step => step.points <= progress.passPoints);
        eventEnd.steps = rules.steps.Length;
    }
}
