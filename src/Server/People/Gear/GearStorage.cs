using VL2.Database;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The pieces of gear that nobody wears.</summary>
internal static class GearStorage
{
    public static void Store(this Turn turn, int clientId, int count = 1)
    {
        var person = turn.person;
        person.gear[clientId] = person.gear.GetValueOrDefault(clientId) + count;
        person.gearTimes[clientId] = turn.now;
        person.gearKinds.Add(clientId);
    }

    public static void TakeStored(this Turn turn, int clientId, int count = 1)
    {
        var left = turn.person.gear.GetValueOrDefault(clientId) - count;
        if (count < 0 || left < 0) throw new Refusal(ErrorCode.NOT_FOUND, $"There aren't {count} of these");
        if (left > 0) turn.person.gear[clientId] = left;
        else if (turn.person.gear.Remove(clientId)) turn.person.gearTimes.Remove(clientId);
    }

    /// <summary>Whether the player has this piece, worn or not.</summary>
    public static bool Owns(this Turn turn, int clientId)
        => turn.person.gear.ContainsKey(clientId) || turn.person.heroes.Exists(hero => hero.gear.Any(item => item.clientId == clientId));

    public static HeroInventoryItemInfo FindGear(this Turn turn, int clientId)
        => turn.server.records.gear.Find(clientId, turn.person.forged) ?? throw new Refusal(ErrorCode.NOT_FOUND, "There is no such piece");
}
