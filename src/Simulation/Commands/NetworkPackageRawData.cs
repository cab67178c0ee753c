namespace VL2.Managers.Multiplayer;

/// <summary>
/// The commands of a whole match in their binary form, as recorded matches hold them. Others read it too, so it stays as it is.
/// </summary>
public static class NetworkPackageRawData
{
    public static byte[] Pack(IReadOnlyCollection<NetworkPackage> commands)
    {
        var writer = new CommandWriter();
        writer.BeginArray(1);
        writer.BeginArray(commands.Count);
        foreach (var command in commands) writer.Write(command);
        return writer.ToArray();
    }

    /// <summary>Takes only commands that the game knows, with arguments as they need them.</summary>
    /// <exception cref="InvalidDataException">The data are anything else. They can come from anywhere.</exception>
    public static NetworkPackage[] Unpack(ReadOnlySpan<byte> data)
    {
        var reader = new CommandReader(data);
        if (reader.BeginArray() != 1) throw CommandReader.Fault("no match");
        var commands = new NetworkPackage[reader.BeginArray()];
        for (var i = 0; i < commands.Length; i++) commands[i] = reader.ReadCommand();
        return reader.isAtEnd ? commands : throw CommandReader.Fault("more than a match");
    }
}

/// <summary>Single commands in the binary form in which they travel.</summary>
public static class NetworkRPC
{
    public static byte[] Serialize(NetworkPackage command)
    {
        var writer = new CommandWriter();
        writer.Write(command);
        return writer.ToArray();
    }

    /// <summary>Takes only commands that the game knows, with arguments as they need them.</summary>
    /// <exception cref="InvalidDataException">The data are anything else. They can come from anywhere.</exception>
    public static NetworkPackage Deserialize(ReadOnlySpan<byte> data)
    {
        var reader = new CommandReader(data);
        var command = reader.ReadCommand();
        return reader.isAtEnd ? command : throw CommandReader.Fault("more than a command");
    }
}
