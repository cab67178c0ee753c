using static VL2.Database.RaceInfo;

namespace VL2.Gameplay.Modules;

/// <summary>All players of a match.</summary>
public sealed partial class PlayersModule : ModuleBase
{
    /// <summary>Eight seats, the neutral side and the spectator.</summary>
    public const int MaxPlayersCount = 10;

    internal readonly ArmyCounts armies;

    public PlayersModule(Battle battle) : base(battle)
    {
        armies = new(battle);
        spectatorConnection = Array.Find(battle.setup.matchingResult.spectators, spectator => battle.host.profile.IsLocalUser(spectator.id));
        activePlayers = FindActivePlayers();
    }

    public override ModuleGroup group => ModuleGroup.Gameplay;

    /// <summary>Those at the seats of the map.</summary>
    public Player[] players { get; private set; } = [];

    /// <summary>The players, the neutral side and the spectator, by their index.</summary>
    public Player[] allPlayers { get; private set; } = [];

    public Player neutral { get; private set; } = null!;

    /// <summary>Only watches: has nothing, and is nobody's ally.</summary>
    public Player spectator { get; private set; } = null!;

    /// <summary>The players of each team from the first on. Without teams each has their own.</summary>
    public Player[][] teams { get; private set; } = [];

    public override void AdvanceTick(float deltaTime)
    {
        armies.Count();
        foreach (var player in allPlayers) player.AdvanceTick(deltaTime);
    }

    public override void OnStateRestored()
    {
        foreach (var player in players) player.OnStateRestored();
    }

    /// <summary>None for -1.</summary>
    public Player? GetByIndex(int index) => (uint)index < (uint)allPlayers.Length ? allPlayers[index] : null;

    public Player? GetByColor(PlayerColor color) => Array.Find(allPlayers, player => player.info.color == color);
}
