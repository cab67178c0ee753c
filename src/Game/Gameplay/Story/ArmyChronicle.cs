namespace VL2.Gameplay.Story;

/// <summary>Writes down how many fighters each side of a match has, once in each second, and how many buildings it held at its end.</summary>
public sealed class ArmyChronicle(Battle battle)
{
    private readonly List<int>[] armies = Array.ConvertAll(battle.players.players, _ => new List<int>());
    private readonly int[] buildings = new int[battle.players.players.Length];

    public IReadOnlyList<int> Of(Player player) => armies[player.index];

    /// <summary>Whoever is defeated loses them all at that moment: these are the last that they had.</summary>
    public int CountBuildings(Player player) => buildings[player.index];

    /// <summary>Once for each frame.</summary>
    public void Update()
    {
        var second = (int)battle.time.GetBattleTime();
        foreach (var player in battle.players.players)
        {
            if (!player.values.ended) buildings[player.index] = player.buildings.GetPointsCount();
            Fill(armies[player.index], second, player.values.army.currentUnitsCount);
        }
    }

    /// <summary>Who comes back into a match has missed some time, and supposes that it went evenly.</summary>
    private static void Fill(List<int> army, int second, int count)
    {
        var (known, before) = (army.Count, army.LastOrDefault());
        while (army.Count <= second) army.Add(before + (count - before) * (army.Count + 1 - known) / (second + 1 - known));
    }
}
