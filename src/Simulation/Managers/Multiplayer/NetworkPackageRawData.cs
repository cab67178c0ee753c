namespace VL2.Managers.Multiplayer;

/// <summary>
/// The commands of a whole match in their binary form, as recorded matches hold them. Others read it too, so it stays as it is.
/// </summary>
public static class NetworkPackageRawData
{
    public static byte[] Pack(IReadOnlyCollection<NetworkPackage> packages)
    {
        var writer = new PackageWriter();
        writer.BeginArray(1);
        writer.BeginArray(packages.Count);
        foreach (var package in packages) writer.Write(package);
        return writer.ToArray();
    }

    /// <summary>Takes only commands that the game knows, with arguments as they need them.</summary>
    /// <exception cref="InvalidDataException">The data are anything else. They can come from anywhere.</exception>
    public static NetworkPackage[] Unpack(ReadOnlySpan<byte> data)
    {
        var reader = new PackageReader(data);
        if (reader.BeginArray() != 1) throw PackageReader.Fault("no match");
        var packages = new NetworkPackage[reader.BeginArray()];
        for (var i = 0; i < packages.Length; i++) packages[i] = reader.ReadPackage();
        return reader.isAtEnd ? packages : throw PackageReader.Fault("more than a match");
    }
}
