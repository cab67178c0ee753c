using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server;

/// <summary>Everything that game rules need while they read or change a person.</summary>
public sealed class CallContext(GameServer server, Person person)
{
    public readonly Person person = person;

    /// <summary>The person's time, in milliseconds since 1970. It never goes back, even if the system's clock does.</summary>
    public readonly long now = person.clock.now;

    public readonly GameServer server = server;

    /// <summary>The price on the button that the player has clicked. Null if there was none.</summary>
    public CostTO[]? price { get; internal set; }

    /// <summary>All prices, chances and rewards for this person. They can differ in an A/B test.</summary>
    public readonly EconomyData economy = server.economy.For(person.id);

    /// <summary>Random numbers, whose state is saved with the person: after a crash, the same chest contains the same again.</summary>
    public readonly Random chance = new Chance(person);
}
