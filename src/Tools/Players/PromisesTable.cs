namespace Tools.Players;

/// <summary>How often people were shown a thing and got only gold. It says with which call, and what it was.</summary>
internal static class PromisesTable
{
    public static void Print(Town town)
    {
        Console.WriteLine("\nRewards that were shown as a thing and became gold, all people together");
        foreach (var players in town.players.GroupBy(player => player.kind))
        {
            var broken = players.SelectMany(player => player.promises.broken).GroupBy(one => one.Key, one => one.Value)
                .Select(calls => (name: calls.Key, count: calls.Sum())).OrderByDescending(calls => calls.count).ToArray();
            Console.WriteLine($"{players.Key.name,-7} {broken.Sum(calls => calls.count),6:N0} "
                + string.Join(", ", broken.Select(calls => $"{calls.name} {calls.count:N0}")));
        }
    }
}
