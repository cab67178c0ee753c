namespace Server.People;

public sealed class OwnedTrophy
{
    public int id;

    /// <summary>When it was won, in milliseconds since 1970.</summary>
    public long time;
}
