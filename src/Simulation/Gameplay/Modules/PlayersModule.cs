namespace VL2.Gameplay.Modules;

/// <summary>All players of a match.</summary>
public sealed partial class PlayersModule(Battle battle) : ModuleBase(battle)
{
    /// <summary>Eight seats, the neutral side and the spectator.</summary>
    public const int MaxPlayersCount = 10;

    public override ModuleGroup group => ModuleGroup.Gameplay;

    /// <summary>Those at the seats of the map.</summary>
    public IReadOnlyList<Player> players => throw new NotImplementedException();

    /// <summary>The players, the neutral side and the spectator, by their index.</summary>
    public IReadOnlyList<Player> allPlayers => throw new NotImplementedException();

    public Player neutral => throw new NotImplementedException();

    /// <summary>None for -1.</summary>
    public Player? GetByIndex(int index) => throw new NotImplementedException();

    public bool InAlliance(Player? player1, Player? player2) => throw new NotImplementedException();
}
