using System.Collections;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// One command on its way: whom it addresses, what it asks for and with which arguments. What it may ask for stands in
/// <see cref="CommandTable"/>.
/// </summary>
/// <param name="networkId">The number of the addressed object within its group.</param>
public sealed record NetworkPackage(RPCHeader header, NetworkGroup networkGroup, ushort networkId, string methodName, object?[] parameters)
{
    public override string ToString()
    {
        var text = $"{header}; networkGroup={networkGroup}; methodName={methodName}";
        return parameters.Length == 0 ? text : $"{text}; parameters={string.Join(",", parameters.Select(Show))}";
    }

    private static string? Show(object? argument)
        => argument is IList list ? $"{{{string.Concat(list.Cast<object>().Select(item => $"{item},"))}}}" : argument?.ToString();
}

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
