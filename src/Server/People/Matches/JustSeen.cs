namespace Server.People;

/// <summary>Where somebody has played last, and against which computer players. Neither comes twice in a row where there are others.</summary>
public sealed class JustSeen
{
    public int map;
    public string[] names = [];
    public int[] heroes = [];

    public static JustSeen Of(int map, IEnumerable<(string? name, int hero)> computers) => new()
    {
        map = map,
        names = [.. computers.Select(player => player.name ?? "")],
        heroes = [.. computers.Select(player => player.hero)],
    };
}
