using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Opens the player's chests.</summary>
public static class ChestCalls
{
    public static OpenCargoResponseTO Open(Turn turn, IdTO request)
    {
        var chests = turn.person.chests;
        if (request.id < 0 || request.id >= chests.Count) throw new Refusal(ErrorCode.NOT_FOUND, "No chest waits there");
        var chest = chests[(int)request.id];
        chests.RemoveAt((int)request.id);
        return new OpenCargoResponseTO { drop = Open(turn, chest) };
    }

    /// <summary>Opens all chests, and takes all rewards that wait on the roads of the heroes and of the season.</summary>
    public static OpenAllCargoesResponseTO OpenAll(Turn turn)
    {
        var drops = turn.person.chests.ConvertAll(chest => Open(turn, chest));
        turn.person.chests.Clear();
        if (turn.person.HasOpened(turn.economy, FeatureId.Season)) drops.AddRange(SeasonCalls.TakeAll(turn).drops!);
        drops.AddRange(HeroCalls.TakeAllOfRoads(turn).drops!);
        return new OpenAllCargoesResponseTO { drops = [.. drops] };
    }

    private static DropItemResponseTO Open(Turn turn, ChestKind chest) => turn.Grant([new Chest { kind = chest }]);
}
