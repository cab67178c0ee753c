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
