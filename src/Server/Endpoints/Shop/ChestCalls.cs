/*
 * Opens one chest or all of them by granting each as a reward through the context. The chests lie
 * in a list on the person, and clients name them by their position in it.
 */
using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Opens the player's chests.</summary>
public static class ChestCalls
{
    public static OpenCargoResponseTO Open(CallContext context, OpenCargoTO request)
    {
        var chests = context.person.chests;
        if (request.id < 0 || request.id >= chests.Count) throw new RefusedException(ErrorCode.NOT_FOUND, "The player has no such chest");
        var chest = chests[(int)request.id];
        // Later chests move down by one: after chest 0 is opened, the former chest 1 is called 0.
        chests.RemoveAt((int)request.id);
        return new OpenCargoResponseTO { drop = Open(context, chest), forMedals = request.withMedals ? MedalRoad.TakeAll(context) : null };
    }

    /// <summary>Opens all chests, and takes all rewards that wait on the roads of the heroes and of the season.</summary>
    public static OpenAllCargoesResponseTO OpenAll(CallContext context)
    {
        var drops = context.person.chests.ConvertAll(chest => Open(context, chest));
        // Clears the list only after the conversion has gone through it.
        context.person.chests.Clear();
        // The season's rewards are left out until the player has opened that feature; those of the
        // heroes need no such check.
        if (context.person.HasOpened(context.economy, FeatureId.Season)) drops.AddRange(SeasonCalls.TakeAll(context).drops!);
        drops.AddRange(HeroCalls.TakeAllRoadRewards(context).drops!);
        return new OpenAllCargoesResponseTO { drops = [.. drops] };
    }

    private static DropItemResponseTO Open(CallContext context, ChestKind chest) => context.Grant([new Chest { kind = chest }]);
}
