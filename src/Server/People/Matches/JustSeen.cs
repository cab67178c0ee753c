namespace Server.People;

/// <summary>Where somebody has played last, and against which computer players. Neither comes twice in a row where there are others.</summary>
public sealed class JustSeen
{
    public int map;
    public string[] names = [];
    public int[] heroes = [];
}
