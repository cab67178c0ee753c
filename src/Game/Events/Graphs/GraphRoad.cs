using KX.Content;
using Stage.Windows;
using VL2.Online;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Graphs;

/// <summary>
/// The road to the cheapest unlocked reward of an event's graph. After this reward the road ends, because the player chooses the next one in the
/// event's window.
/// </summary>
public sealed class GraphRoad(int number) : IRewardRoad
{
    private bool isTaken;

    public PictureId sign => CurrentEvent.Find(number)?.picture ?? default;

    public LocalizationKey title => CurrentEvent.Find(number)?.title ?? default;

    public RewardStep? FindNext(int points)
    {
        if (isTaken || CurrentEvent.Find(number) is not { } current) return null;
        var next = ChallengeGraph.Of(current).nodes.Where(node => node is { isUnlocked: true, isReached: false }).MinBy(node => node.points);
        return next == null ? null : new(0, next.points, next.id, next.cargo);
    }

    public void Take(WindowComponent source, RewardStep step, Action<bool> callback) => new Claim<TakeChallengeStepCargoResponseTO>(source)
    {
        request = answer => NetworkManager.TakeChallengeGraph(number, (int)step.index, answer),
        drops = data => data.drops,
    }.Start(hasWorked =>
    {
        isTaken |= hasWorked;
        callback(hasWorked);
    });
}
