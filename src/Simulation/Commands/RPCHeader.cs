namespace VL2.Managers.Multiplayer;

/// <summary>
/// When a command is played and who gave it. Commands of one tick are played in the order of their headers, the same on every
/// client, and two with equal headers are the same command.
/// </summary>
public readonly record struct RPCHeader(long tick, byte playerIndex, ushort playerOrder) : IComparable<RPCHeader>
{
    /// <summary>Stands for the match server where a player would stand.</summary>
    public const byte Server = byte.MaxValue;

    public int CompareTo(RPCHeader other) => (tick, playerIndex, playerOrder).CompareTo((other.tick, other.playerIndex, other.playerOrder));

    public override string ToString() => $"{tick}: playerIndex={playerIndex}; playerOrder={playerOrder}";
}
