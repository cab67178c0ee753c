namespace VL2.Managers.Multiplayer;

/// <summary>The binary format for all commands of a match. It must not change, since existing replays are stored in it.</summary>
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

    /// <summary>Accepts only known commands with valid arguments.</summary>
    /// <exception cref="InvalidDataException">The data are invalid. They come from untrusted sources.</exception>
    public static NetworkPackage[] Unpack(ReadOnlySpan<byte> data)
    {
        var reader = new CommandReader(data);
        if (reader.BeginArray() != 1) throw CommandReader.CreateException("no match");
        var commands = new NetworkPackage[reader.BeginArray()];
        for (var i = 0; i < commands.Length; i++) commands[i] = reader.ReadCommand();
        return reader.isAtEnd ? commands : throw CommandReader.CreateException("more than a match");
    }
}

/// <summary>The binary format for a single command.</summary>
public static class NetworkRPC
{
    public static byte[] Serialize(NetworkPackage command)
    {
        var writer = new CommandWriter();
        writer.Write(command);
        return writer.ToArray();
    }

    /// <summary>Accepts only known commands with valid arguments.</summary>
    /// <exception cref="InvalidDataException">The data are invalid. They come from untrusted sources.</exception>
    public static NetworkPackage Deserialize(ReadOnlySpan<byte> data)
    {
        var reader = new CommandReader(data);
        var command = reader.ReadCommand();
        return reader.isAtEnd ? command : throw CommandReader.CreateException("more than a command");
    }
}
