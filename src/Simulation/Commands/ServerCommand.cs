using VL2.Gameplay;

namespace VL2.Managers.Multiplayer;

/// <summary>Commands that the match server sends to all clients about a player. They are listed in <see cref="CommandTable"/>, too.</summary>
public static class ServerCommand
{
    public const string Disconnected = nameof(Player.OnPlayerDisconnected_RPC), Connected = nameof(Player.OnPlayerConnected_RPC),
        ConnectionPoor = nameof(Player.OnPlayerConnectionPoor_RPC), ConnectionGood = nameof(Player.OnPlayerConnectionGood_RPC),
        DefeatTimeout = nameof(Player.OnPlayerDefeatTimeout_RPC);

    /// <param name="player">The index of the player.</param>
    public static NetworkPackage Create(string name, byte player, long tick, ushort order)
        => new(new(tick, RPCHeader.Server, order), NetworkGroup.Players, (ushort)(player + 1), name, []);
}
