using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The trophies of a player, and the showcase for some of them.</summary>
public static class TrophyCalls
{
    public static ThingsTO Show(Person person) => new()
    {
        things = [.. person.trophies.Select(trophy => new ThingTO
        {
            id = trophy.id,
            icon = trophy.id,
            ms = trophy.time,
            data = trophy.season == null ? null : JSON.Serialize(trophy.season),
        })],
        slots = [.. person.showcase.Index().Select(place => new ThingSlotTO { slotId = place.Index, objId = place.Item })],
    };

    /// <summary>Puts a trophy into a slot of the showcase, and removes it from its old slot.</summary>
    public static void SetSlot(CallContext context, ProfileSetIntoSlotTO request)
    {
        var showcase = context.person.showcase;
        if (request.slotId < 0 || request.slotId >= showcase.Length)
            throw new RefusedException(ErrorCode.NOT_FOUND, "The showcase has no such place");
        if (context.person.trophies.Find(trophy => trophy.id == request.objId) is not { } trophy)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The player doesn't have this trophy");
        showcase.AsSpan().Replace(trophy.id, 0);
        showcase[request.slotId] = trophy.id;
    }
}
