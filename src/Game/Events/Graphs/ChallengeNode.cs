using VL2.Learning;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO;

namespace VL2.Events.Graphs;

/// <summary>A reward of an event that opens when those before it are taken. Points of the event pay for it.</summary>
internal sealed class ChallengeNode(CurrentEvent current, GraphTO.NodeTO record) : Node<ChallengeNode>
{
    public int id => record.id;
    public CargoTO cargo => record.cargo!;

    /// <summary>How many points the reward costs.</summary>
    public int points => record.pointsCost;
    public CostTO[] cost => [new() { eventPoints = new() { challengeId = current.number, count = points } }];

    /// <summary>Whether it was taken.</summary>
    public override bool isReached => record.taken;

    public bool needsPass => record.pass && !current.progress.hasPass;
    public bool isUnlocked => current.phase != ChallengePhase.Soon && !needsPass && prev.TrueForAll(node => node.isReached);
    public bool isAffordable => isUnlocked && !isReached && current.progress.points >= points;
}
