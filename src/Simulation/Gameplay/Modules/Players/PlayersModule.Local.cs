using KX.Engine;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules;

/// <summary>The players and spectators at this machine. They matter for display, input and reports, never for the match itself.</summary>
public sealed partial class PlayersModule
{
    /// <summary>
    /// The human players at this machine, or all computer players if nobody plays here. For spectators and in replays, these are the players whose
    /// side is shown.
    /// </summary>
    public Player[] localPlayers { get; private set; } = [];

    /// <summary>The user at this machine, if they are a spectator.</summary>
    public Matching.SpectatorConnectionInfo? spectatorConnection { get; }

    /// <summary>The connections of the players at this machine.</summary>
    public IReadOnlyList<Matching.PlayerConnectionInfo> activePlayers { get; }

    public Player? firstLocalPlayer => battle.HasMode(Battle.Mode.Spectator) ? spectator : localPlayers.FirstOrDefault();

    public Player? firstLocalPlayerNotBot
        => battle.HasMode(Battle.Mode.Replay) ? firstLocalPlayer : Array.Find(localPlayers, player => player.isLocalNotBot);

    /// <summary>The first human player who isn't defeated, or null.</summary>
    public Player? firstAlivePlayer => Array.Find(players, player => !player.values.dead && !player.isBot);

    /// <summary>Sets the players whose side is shown; all if none are given.</summary>
    public void SetSpectatorView(Player[]? shown)
    {
        localPlayers = shown is { Length: > 0 } ? shown : players;
        foreach (var module in battle.modules) module.OnSpectatorViewChanged();
    }

    public bool InAllianceWithAnyLocalPlayer(Player? player, bool includeSpectators)
    {
        foreach (var local in localPlayers)
            if (InAlliance(player, local)) return true;
        return includeSpectators && spectator.isLocal;
    }

    public bool CompareMyRelationsToAnyLocal(Player? playerTo, PlayersFilter filter)
        => Array.Exists(localPlayers, local => CompareMyRelations(local, playerTo, filter));

    /// <summary>Whether an object of this owner can be seen or heard at this machine. Spectators see what the owner sees.</summary>
    public bool IsShownHere(PlayersFilter filter, Player owner)
        => firstLocalPlayerNotBot == null ? CompareMyRelations(owner, owner, filter) : CompareMyRelationsToAnyLocal(owner, filter);

    /// <summary>
    /// Finds the players at this machine by their user ids. If no user at this machine is known, the first human player counts as local.
    /// </summary>
    private Matching.PlayerConnectionInfo[] FindActivePlayers()
    {
        var connected = battle.setup.matchingResult.connectedPlayers;
        var known = Array.FindAll(connected, player => battle.host.localPlayers.IsLocalUser(player.user.id));
        if (known.Length > 0 || spectatorConnection != null) return known;
        return [.. connected.OrderBy(player => player.isBot || player.botConfigId != 0).Take(1)];
    }

    private void FindLocalPlayers()
    {
        spectator.isLocal = spectatorConnection != null;
        foreach (var connection in spectator.isLocal ? [] : activePlayers)
        {
            var player = Array.Find(players, player => player.info.color == connection.info.color);
            if (player == null) Log.Error($"Player not found for color {connection.info.color}");
            else player.isLocal = true;
        }
        localPlayers = [.. allPlayers.Where(player => player.isLocalNotBot).OrderBy(player => player.userInfo?.messageChannelIdx)];
        if (localPlayers.Length == 0) localPlayers = Array.FindAll(allPlayers, player => player.isLocal);
        for (var i = 0; i < localPlayers.Length; i++) localPlayers[i].localIndex = i;
        if (battle.HasMode(Battle.Mode.Replay | Battle.Mode.Spectator)) localPlayers = players;
    }
}
