/*
 * Counts unworn gear by kind in the player's gear dictionary: Store adds to a count, and
 * TakeStored drops the entry at zero, so Owns can test for the key alone.
 */
using VL2.Database;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The pieces of gear that nobody wears.</summary>
internal static class GearStorage
{
    public static void Store(this CallContext context, int clientId, int count = 1)
    {
        var person = context.person;
        person.gear[clientId] = person.gear.GetValueOrDefault(clientId) + count;
        // There is one time per kind, so another piece renews it for those already stored.
        person.gearTimes[clientId] = context.now;
        person.gearKinds.Add(clientId);
    }

    public static void TakeStored(this CallContext context, int clientId, int count = 1)
    {
        var left = context.person.gear.GetValueOrDefault(clientId) - count;
        // Taking 0 of a kind without an entry passes and changes nothing, which a merge of only
        // worn pieces needs.
        if (count < 0 || left < 0) throw new RefusedException(ErrorCode.NOT_FOUND, $"There aren't {count} of these");
        if (left > 0) context.person.gear[clientId] = left;
        else if (context.person.gear.Remove(clientId)) context.person.gearTimes.Remove(clientId);
    }

    /// <summary>Whether the player has this piece, worn or not.</summary>
    public static bool Owns(this CallContext context, int clientId)
        => context.person.gear.ContainsKey(clientId) || context.person.heroes.Exists(hero => hero.gear.Any(item => item.clientId == clientId));

    /// <summary>
    /// The lookup also gets the player's forged gear; an unknown id is refused, so callers needn't
    /// check for null.
    /// </summary>
    public static HeroInventoryItemInfo FindGear(this CallContext context, int clientId)
        => context.server.records.gear.Find(clientId, context.person.forged)
            ?? throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such piece");
}
