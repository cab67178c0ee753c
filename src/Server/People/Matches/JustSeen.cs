namespace Server.People;

/// <summary>The map and the computer players of a player's last match. None of these comes twice in a row if there are others.</summary>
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
