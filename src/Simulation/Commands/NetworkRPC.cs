namespace VL2.Managers.Multiplayer;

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
