namespace VL2.Managers.Multiplayer;

/// <summary>Single commands in the binary form in which they travel.</summary>
public static class NetworkRPC
{
    public static byte[] Serialize(NetworkPackage package)
    {
        var writer = new PackageWriter();
        writer.Write(package);
        return writer.ToArray();
    }

    /// <summary>Takes only commands that the game knows, with arguments as they need them.</summary>
    /// <exception cref="InvalidDataException">The data are anything else. They can come from anywhere.</exception>
    public static NetworkPackage Deserialize(ReadOnlySpan<byte> data)
    {
        var reader = new PackageReader(data);
        var package = reader.ReadPackage();
        return reader.isAtEnd ? package : throw PackageReader.Fault("more than a command");
    }
}
