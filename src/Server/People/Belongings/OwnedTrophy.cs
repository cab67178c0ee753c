using VL2.ServerApi;

namespace Server.People;

public sealed class OwnedTrophy
{
    public int id;

    /// <summary>When it was won, in milliseconds since 1970.</summary>
    public long time;

    /// <summary>The best season of those that it honours. None for a trophy that has nothing to do with seasons.</summary>
    public ThingSeasonTO? season;
}
