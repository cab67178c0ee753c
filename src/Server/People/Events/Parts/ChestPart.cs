using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Server.People;

/// <summary>
/// The chest of an event, which victories fill. When the player has opened it, the next one begins to fill after a pause. Once a day, players can
/// also buy one.
/// </summary>
internal sealed class ChestPart() : EventPart<EventChest>(rules => rules.chest)
{
    private bool isFull => seen.chestVictories >= rules.victories;

    public override void Show(ChallengeItemTO record) => record.chest = Cargoes.Of(context, rules.reward);

    /// <returns>Null if the event isn't running, unless the player can still open the chest.</returns>
    public ChestsTO.WinsTO? ShowState()
    {
        if (phase != ChallengePhase.Active && !isFull) return null;
        return new()
        {
            id = occurrence.rules.number,
            ready = isFull,
            count = int.Min(seen.chestVictories, rules.victories),
            countMax = rules.victories,
            sec = Calendar.CountSeconds(context.now, seen.nextChest),
            secMax = rules.hours * 60 * 60,
        };
    }

    public override int Count(EventMatch match)
    {
        if (match.isWon && !isFull && context.now >= seen.nextChest) progress.chestVictories++;
        return 0;
    }

    public DropItemResponseTO Open()
    {
        if (!isFull) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The chest isn't full yet");
        (progress.chestVictories, progress.nextChest) = (0, context.now + rules.hours * Calendar.Hour);
        return context.Grant(rules.reward);
    }

    /// <summary>The same chest for sale; null if it isn't sold.</summary>
    /// <param name="start">The lowest number of such products.</param>
    public Product? Sell(int start)
    {
        if (phase != ChallengePhase.Active || !rules.price.Any()) return null;
        var id = start + occurrence.rules.number;
        return Product.Of(id, rules.price, rules.reward) with
        {
            eventNumber = occurrence.rules.number,
            isUnavailable = isFull || context.person.today.bought.ContainsKey(id),
        };
    }

    /// <summary>A full chest is opened for the player.</summary>
    public override void End(RewardGrant grant, DropItemResponseTO.EventEndTO eventEnd)
    {
        if (isFull) grant.Add(rules.reward);
    }
}
