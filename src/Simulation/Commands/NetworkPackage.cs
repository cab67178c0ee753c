using System.Collections;

namespace VL2.Managers.Multiplayer;

/// <summary>A command: its target, the method to call, and the arguments. <see cref="CommandTable"/> lists the allowed methods.</summary>
/// <param name="networkId">The id of the target within its group.</param>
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
/// The tick of a command, and who has given it. Matches on a server execute commands in the order of their headers, so that the order is the same on
/// every client.
/// </summary>
public readonly record struct RPCHeader(long tick, byte playerIndex, ushort playerOrder) : IComparable<RPCHeader>
{
    /// <summary>The index that stands for the match server instead of a player.</summary>
    public const byte Server = byte.MaxValue;

    public int CompareTo(RPCHeader other) => (tick, playerIndex, playerOrder).CompareTo((other.tick, other.playerIndex, other.playerOrder));

    public override string ToString() => $"{tick}: playerIndex={playerIndex}; playerOrder={playerOrder}";
}
