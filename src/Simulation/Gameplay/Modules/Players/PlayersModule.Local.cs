using KX.Engine;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules;

/// <summary>Who plays or watches at this machine. That matters to displays, input and reports, never to the match itself.</summary>
public sealed partial class PlayersModule
{
    /// <summary>
    /// The people at this machine in their order, or the computer players where there are none. While somebody watches: those
    /// whose side is shown.
    /// </summary>
    public Player[] localPlayers { get; private set; } = [];

    /// <summary>The person at this machine, when they only watch.</summary>
    public Matching.SpectatorConnectionInfo? spectatorConnection { get; }

    /// <summary>The seats of those who play at this machine.</summary>
    public IReadOnlyList<Matching.PlayerConnectionInfo> activePlayers { get; }

    public Player? firstLocalPlayer => battle.HasMode(Battle.Mode.Spectator) ? spectator : localPlayers.FirstOrDefault();

    public Player? firstLocalPlayerNotBot
        => battle.HasMode(Battle.Mode.Replay) ? firstLocalPlayer : Array.Find(localPlayers, player => player.isLocalNotBot);

    /// <summary>The first person who still fights; none when only computer players fight on.</summary>
    public Player? firstAlivePlayer => Array.Find(players, player => !player.values.dead && !player.isBot);

    /// <summary>Chooses the players whose side is shown: all of them when none are given.</summary>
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

    /// <summary>Whether something of this owner is to be seen or heard here. Somebody who only watches is in the owner's place.</summary>
    public bool IsShownHere(PlayersFilter filter, Player owner)
        => firstLocalPlayerNotBot == null ? CompareMyRelations(owner, owner, filter) : CompareMyRelationsToAnyLocal(owner, filter);

    /// <summary>
    /// Finds the seats of those who play at this machine. Their channels don't tell: guests at other machines have some, too. Where nobody is known,
    /// such as in a match without any profile, the first person plays here.
    /// </summary>
    private Matching.PlayerConnectionInfo[] FindActivePlayers()
    {
        var connected = battle.setup.matchingResult.connectedPlayers;
        var known = Array.FindAll(connected, player => battle.host.profile.IsLocalUser(player.user.id));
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
