namespace VL2.Gameplay;

/// <summary>Writes down how many fighters each side of a match has, once in each second.</summary>
public sealed class ArmyChronicle(Battle battle)
{
    private readonly List<int>[] armies = Array.ConvertAll(battle.players.players, _ => new List<int>());

    public IReadOnlyList<int> Of(Player player) => armies[player.index];

    /// <summary>Once for each frame.</summary>
    public void Update()
    {
        var second = (int)battle.time.GetBattleTime();
        foreach (var player in battle.players.players)
            while (armies[player.index].Count <= second) armies[player.index].Add(player.values.army.currentUnitsCount);
    }
}
