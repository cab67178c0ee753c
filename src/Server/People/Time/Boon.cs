using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Something that helps the player for some days, such as premium. Its times are in milliseconds since 1970; only a <see cref="Mine"/> counts
/// differently.
/// </summary>
public class Boon
{
    /// <summary>When it began; 0 for players who never had it.</summary>
    public long since;
    public long until;

    /// <summary>What it has brought since it began.</summary>
    public CargoTO[] brought = [];

    public bool IsRunning(long now) => now < until;

    /// <summary>Adds time to what is left. After a break, everything is counted from the beginning.</summary>
    public void Extend(long now, long time)
    {
        if (!IsRunning(now)) (since, until, brought) = (now, now, []);
        until += time;
    }

    public void Note(IEnumerable<CargoTO> things) => brought = GiftTable.Sum([.. brought, .. things]);
}

/// <summary>
/// Brings a load on each of the next days of play, which waits until the player takes it. Its times are numbers of such days, so players who are away
/// lose nothing.
/// </summary>
public sealed class Mine : Boon
{
    /// <summary>How many loads were taken.</summary>
    public int taken;

    public int CountAll() => (int)(until - since);

    public int CountDug(int activeDays) => (int)(Math.Min(activeDays, until) - since);

    /// <summary>Whether all of its loads were taken. Only then can the player buy another mine.</summary>
    public bool IsEmpty() => taken == CountAll();
}
