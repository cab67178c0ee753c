using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The smith makes a better chest of a simple one that is left with him. He has room for one at a time.</summary>
public static class LeftChestCalls
{
    /// <param name="request">Which of the chests that wait to be opened.</param>
    public static void Leave(Turn turn, IdTO request)
    {
        var (chests, work, rules) = (turn.person.chests, turn.person.forge, turn.economy.gear.forge.chest);
        if (!turn.person.HasOpened(turn.economy, FeatureId.Forge)) throw new Refusal(ErrorCode.NOT_AVAILABLE, "The smith isn't open to them yet");
        if (request.id < 0 || request.id >= chests.Count) throw new Refusal(ErrorCode.NOT_FOUND, "No chest waits there");
        if (chests[(int)request.id] != rules.takes) throw new Refusal(ErrorCode.VALIDATION, $"The smith only takes a {rules.takes}");
        if (work.chestReadyAt > 0) throw new Refusal(ErrorCode.NOT_AVAILABLE, "The smith has a chest already");
        chests.RemoveAt((int)request.id);
        work.chestReadyAt = turn.now + rules.hours * 3600_000L;
    }

    /// <summary>Before its time only who says so pays for it.</summary>
    public static DropItemResponseTO Open(Turn turn, OpenChestTO request)
    {
        if (!request.byGems && turn.person.forge.chestReadyAt > turn.now) throw new Refusal(ErrorCode.NOT_AVAILABLE, "It isn't ready yet");
        return OpenNow(turn);
    }

    public static DropItemResponseTO OpenNow(Turn turn)
    {
        var work = turn.person.forge;
        if (work.chestReadyAt == 0) throw new Refusal(ErrorCode.NOT_FOUND, "The smith has no chest");
        turn.Pay(turn.GetWaitPrice(work.chestReadyAt));
        work.chestReadyAt = 0;
        return turn.Grant([new Chest { kind = turn.economy.gear.forge.chest.gives }]);
    }
}
