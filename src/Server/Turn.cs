using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server;

/// <summary>One call of one person. Its changes to their document are saved before the answer is sent. If it throws, nothing is saved.</summary>
public sealed class Turn(GameServer server, Person person)
{
    public readonly Person person = person;

    /// <summary>The person's time, in milliseconds since 1970. It never goes back, even if the system's clock does.</summary>
    public readonly long now = person.clock.now;

    /// <summary>Everything that doesn't belong to this person.</summary>
    public readonly GameServer server = server;

    /// <summary>The price on the button that the player has clicked. Null if there was none.</summary>
    public CostTO[]? price { get; internal set; }

    /// <summary>All prices, chances and rewards, as this person has them.</summary>
    public readonly EconomyData economy = server.economy.For(person.id);

    /// <summary>Random numbers, whose state is saved with the person: after a crash, the same chest contains the same again.</summary>
    public readonly Random chance = new Chance(person);
}
