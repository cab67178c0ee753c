using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Something that brings more for some days, such as premium. It runs by the clock, in milliseconds since 1970; only a <see cref="Mine"/> counts
/// otherwise.
/// </summary>
public class Boon
{
    /// <summary>When it began; 0 for whoever never had it.</summary>
    public long since;
    public long until;

    /// <summary>What it has brought since it began.</summary>
    public CargoTO[] brought = [];

    public bool IsRunning(long now) => now < until;

    /// <summary>Adds time behind what is left of it. After a break all is counted anew.</summary>
    public void Extend(long now, long time)
    {
        if (!IsRunning(now)) (since, until, brought) = (now, now, []);
        until += time;
    }

    public void Note(IEnumerable<CargoTO> things) => brought = GiftTable.Sum([.. brought, .. things]);
}

/// <summary>
/// Digs a load on each day of play that follows, and keeps it until somebody comes for it. It runs by the count of these days: whoever is away loses
/// nothing.
/// </summary>
public sealed class Mine : Boon
{
    /// <summary>How many loads were taken out of it.</summary>
    public int taken;

    public int CountAll() => (int)(until - since);

    public int CountDug(int activeDays) => (int)(Math.Min(activeDays, until) - since);

    /// <summary>Whether all its loads were taken. Nobody has a second mine before.</summary>
    public bool IsEmpty() => taken == CountAll();
}
