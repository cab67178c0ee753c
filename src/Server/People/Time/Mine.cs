namespace Server.People;

/// <summary>
/// Digs a load on each day of play that follows, and keeps it until somebody comes for it. It runs by the count of these days: whoever is away loses
/// nothing.
/// </summary>
public sealed class Mine : Boon
{
    /// <summary>So many loads.</summary>
    public int taken;

    public int CountAll() => (int)(until - since);

    public int CountDug(int activeDays) => (int)(Math.Min(activeDays, until) - since);

    /// <summary>Nobody has a second one before the first is empty.</summary>
    public bool IsEmpty() => taken == CountAll();
}
