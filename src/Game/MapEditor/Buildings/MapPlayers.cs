using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;

namespace VL2.MapEditor;

/// <summary>The players of a map: the owners of buildings at the start, four at most.</summary>
internal static class MapPlayers
{
    private const int MinPlayers = 2;

    /// <summary>The players to whom the editor can give buildings.</summary>
    public static PlayerInfo[] players => [.. DatabaseManager.GetFiltered<PlayerInfo>(player => !player.isNeutral)
        .OrderBy(player => player.color).Take(MapHeader.MaxPlayersPerScreen)];

    /// <summary>
    /// Updates the map's list of players to match the owners of buildings, if there are at least two owners. Players who stay in the list keep their
    /// race.
    /// </summary>
    public static void Follow(MapHeader header, MapData map)
    {
        var seats = header.players!;
        PlayerInfo[] owners = [.. players.Where(player => map.points.list.Exists(point => point.startOwner == player))];
        if (owners.Length < MinPlayers || owners.SequenceEqual(seats.Select(seat => seat.player!).OrderBy(player => player.color))) return;
        header.players = [.. owners.Select(owner =>
            Array.Find(seats, seat => seat.player == owner) is { player: not null } known ? known : FindDefault(owner))];
        header.modes = Mode.FFA;
        for (var i = 0; i < header.players.Length; i++) header.players[i].team = Team.None;
    }

    /// <summary>Returns the player who corresponds to the given owner on another side of a symmetric map.</summary>
    public static PlayerInfo? FindCounterpart(MapData map, PlayerInfo owner, Symmetry symmetry, SymmetryOperation operation)
    {
        for (var i = 0; i < map.pointsOnMap.Count; i++)
            if (map.points.list[i].startOwner == owner && Symmetry.FindCopy(map, i, operation) is >= 0 and var twin
                && map.points.list[twin].startOwner is { } other && other != owner) return other;
        var (own, step) = (Array.IndexOf(players, owner), 1 + Array.IndexOf(symmetry.images, operation));
        return players.ElementAtOrDefault(symmetry.isRound ? (own + step) % (symmetry.images.Length + 1) : own ^ step);
    }

    /// <summary>Returns the player's settings, such as their race, from the first map for free play that has this player.</summary>
    public static PlayerData FindDefault(PlayerInfo owner)
        => DatabaseManager.GetFiltered<MapHeader>(map => map.isForFreePlay).OrderBy(map => map.mapId).SelectMany(map => map.players!)
            .First(seat => seat.player == owner);
}
