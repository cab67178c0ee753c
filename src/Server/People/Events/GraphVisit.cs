using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Somebody before the rewards of an event that open each other.</summary>
internal sealed class GraphVisit(Turn turn, EventDays days)
{
    private readonly IReadOnlyList<RewardGraph.Place> places = days.rules.graph!.GetPlaces();

    private EventProgress seen => turn.person.ReadProgress(days);

    public bool hasReward => places.Any(CanTake);

    public DropItemResponseTO Take(int number)
    {
        var place = places.ElementAtOrDefault(number) ?? throw new Refusal(ErrorCode.NOT_FOUND, "There is no such reward");
        if (seen.nodes.Contains(number)) throw new Refusal(ErrorCode.ALREADY_HAVE, "This was taken before");
        if (place.node.pass && !seen.hasPass) throw new Refusal(ErrorCode.NOT_AVAILABLE, "This comes with the pass");
        if (!IsOpen(place)) throw new Refusal(ErrorCode.NOT_AVAILABLE, "Others have to be taken first");
        if (seen.passPoints < place.node.points) throw new Refusal(ErrorCode.NOT_ENOUGH_MONEY, $"This costs {place.node.points} points of the event");
        Pay(place);
        return turn.Grant(place.node.reward);
    }

    /// <summary>For who doesn't come back in time to choose: all that their points are enough for, from the beginning on.</summary>
    public void TakeAll(Loot loot)
    {
        while (places.FirstOrDefault(CanTake) is { } place)
        {
            Pay(place);
            loot.Add(place.node.reward);
        }
    }

    private bool IsOpen(RewardGraph.Place place) => Array.TrueForAll(place.before, seen.nodes.Contains);

    private bool CanTake(RewardGraph.Place place)
        => !seen.nodes.Contains(place.number) && IsOpen(place) && (!place.node.pass || seen.hasPass) && seen.passPoints >= place.node.points;

    private void Pay(RewardGraph.Place place)
    {
        var progress = turn.person.GetProgress(days);
        progress.passPoints -= place.node.points;
        progress.nodes.Add(place.number);
    }
}
