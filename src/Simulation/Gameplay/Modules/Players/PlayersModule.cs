using VL2.Database.Map;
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
        spectatorConnection = Array.Find(battle.setup.matchingResult.spectators, spectator => battle.host.localPlayers.IsLocalUser(spectator.id));
        activePlayers = FindActivePlayers();
    }

    public override ModuleGroup group => ModuleGroup.Gameplay;

    /// <summary>The players at the seats of the map.</summary>
    public Player[] players { get; private set; } = [];

    /// <summary>The players who aren't defeated.</summary>
    public IEnumerable<Player> alivePlayers => players.Where(player => !player.values.dead);

    /// <summary>The players, the neutral side and the spectator, by their index.</summary>
    public Player[] allPlayers { get; private set; } = [];

    /// <summary>Whether all players have been created. Only then can they access each other and their buildings.</summary>
    public bool isFull => allPlayers.Length > 0;

    public Player neutral { get; private set; } = null!;

    /// <summary>Represents spectators: has no units or buildings, and no allies.</summary>
    public Player spectator { get; private set; } = null!;

    /// <summary>The players of each team. Without teams, each player forms a team.</summary>
    public Player[][] teams { get; private set; } = [];

    /// <summary>Whether players of at least two sides are still undefeated.</summary>
    /// <param name="without">A player to ignore, because they may leave the match.</param>
    public bool HasTwoSides(Player? without = null)
    {
        Player? first = null;
        foreach (var player in players)
        {
            if (player.values.dead || player == without) continue;
            first ??= player;
            if (!InAlliance(player, first)) return true;
        }
        return false;
    }

    public override void OnLoadBegin()
    {
        if (battle.map.environment.customRulesConfig.customRules is { Length: > 0 } rules)
            battle.values.mapCustomRulesIndex = battle.random.GetInt(0, rules.Length);
        battle.suddenDeathModule?.DrawRules();
        var seats = battle.mapHeader.players ?? [];
        battle.currentState.players.Allocate(seats.Length + 2);
        battle.currentState.lastActions.Allocate((seats.Length + 2) * battle.map.points.list.Count);
        var seating = new PlayerSeating(battle);
        players = [.. seats.Select(seating.CreatePlayer)];
        neutral = seating.CreateNeutral(seats.Length);
        spectator = seating.CreateSpectator(seats.Length + 1);
        allPlayers = [.. players, neutral, spectator];
        teams = [.. Enum.GetValues<Team>().Where(team => team != Team.None).Select(team => Array.FindAll(players, player => player.team == team))];
        FindLocalPlayers();
    }

    public override void OnLoadEnd()
    {
        armies.Count();
        foreach (var player in allPlayers) player.army.RecalcUnitsCount(); // some rules compare the armies from the start
        foreach (var player in allPlayers) player.OnLateInit();
    }

    public override void AdvanceTick(float deltaTime)
    {
        armies.Count();
        foreach (var player in allPlayers) player.AdvanceTick(deltaTime);
    }

    public override void OnStateRestored()
    {
        foreach (var player in players) player.OnStateRestored();
    }

    /// <summary>The player with this index; null if there is none.</summary>
    public Player? GetByIndex(int index) => (uint)index < (uint)allPlayers.Length ? allPlayers[index] : null;

    public Player? GetByColor(PlayerColor color) => Array.Find(allPlayers, player => player.info.color == color);
}
