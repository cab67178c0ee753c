using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Something that helps the player for some days, such as premium. Its times are in milliseconds since 1970, except in a <see cref="Mine"/>, which
/// counts days of play.
/// </summary>
public class Boon
{
    /// <summary>When it began; 0 for players who never had it.</summary>
    public long since;
    public long until;

    /// <summary>The rewards that it has brought since it began.</summary>
    public CargoTO[] brought = [];

    public bool IsRunning(long now) => now < until;

    /// <summary>Adds time to what is left. If nothing is left, it begins anew.</summary>
    public void Extend(long now, long time)
    {
        if (!IsRunning(now)) (since, until, brought) = (now, now, []);
        until += time;
    }

    public void Note(IEnumerable<CargoTO> things) => brought = GiftKinds.Sum([.. brought, .. things]);
}

/// <summary>
/// Brings a load of rewards on each of the next days on which the player plays. Each load waits until the player takes it. The inherited times are
/// values of <see cref="Person.activeDays"/>.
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
