using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server;

/// <summary>
/// One call of one person. What it changes in their document is saved before the answer leaves; when it throws, nothing has happened.
/// </summary>
public sealed class Turn(GameServer server, Person person)
{
    public readonly Person person = person;

    /// <summary>The person's time, in milliseconds since 1970. It never goes back, whatever is done to the system's clock.</summary>
    public readonly long now = person.clock.now;

    /// <summary>All that lies outside of this person.</summary>
    public readonly GameServer server = server;

    /// <summary>What the person has read on the button that they have pressed. Null if it named no price.</summary>
    public CostTO[]? price { get; internal set; }

    /// <summary>All prices, chances and rewards, as this person has them.</summary>
    public readonly EconomyData economy = server.economy.For(person.id);

    /// <summary>Random numbers. Where they stand is saved with the person: after a crash the same chest holds the same again.</summary>
    public readonly Random chance = new Chance(person);
}
