using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Something that brings more for some days, such as premium. It runs by the clock, in milliseconds since 1970; only a <see cref="Mine"/> counts
/// otherwise.
/// </summary>
public class Boon
{
    /// <summary>0 for whoever never had it.</summary>
    public long since;
    public long until;

    /// <summary>What it has brought since then.</summary>
    public CargoTO[] brought = [];

    public bool IsRunning(long now) => now < until;

    /// <summary>Follows what is left of it. After a break all is counted anew.</summary>
    public void Extend(long now, long time)
    {
        if (!IsRunning(now)) (since, until, brought) = (now, now, []);
        until += time;
    }

    public void Note(IEnumerable<CargoTO> things) => brought = GiftTable.Sum([.. brought, .. things]);
}
