namespace KX.Engine;

/// <summary>What this build calls itself before the server and in stored replays.</summary>
public static class ProductInfo
{
    public static readonly ProductVersion VERSION = new(1, 16, 0, "b");
}

public sealed record ProductVersion(int major, int minor, int release, string type)
{
    /// <summary>Grows with each version that people get. What a newer one has saved is left alone by older ones.</summary>
    public int number => (major * 1000 + minor) * 1000 + release;

    public override string ToString() => $"{major}.{minor}.{release}{type}";
}
