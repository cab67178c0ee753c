namespace Server.People;

/// <summary>
/// The map and the computer players of a match. The player's next match gets a different map and different computer players, if possible.
/// </summary>
public sealed class PreviousMatch
{
    public int map;
    public string[] names = [];
    public int[] heroes = [];

    public static PreviousMatch Of(int map, IEnumerable<(string? name, int hero)> computers) => new()
    {
        map = map,
        names = [.. computers.Select(player => player.name ?? "")],
        heroes = [.. computers.Select(player => player.hero)],
    };
}
