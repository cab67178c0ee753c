namespace Server.People;

/// <summary>Where somebody has played last, and against which computer players. None of it comes twice in a row where there is anything else.</summary>
public sealed class JustSeen
{
    public int map;
    public string[] names = [];
    public int[] heroes = [];
}
