using VL2.ServerApi;

namespace Server.People;

/// <summary>A trophy, which the player can show to others.</summary>
public sealed class Trophy() : UniqueReward(GiftType.Trophy)
{
    private protected override bool Has(CallContext context) => context.HasTrophy(id);

    private protected override void Take(CallContext context) => context.person.trophies.Add(new() { id = id, time = context.now });
}

/// <summary>A trophy that somebody has won.</summary>
public sealed class OwnedTrophy
{
    public int id;

    /// <summary>When it was won, in milliseconds since 1970.</summary>
    public long time;

    /// <summary>
    /// The best season in which the player has reached the league of the trophy; null for trophies that aren't given at the end of a season.
    /// </summary>
    public ThingSeasonTO? season;
}
