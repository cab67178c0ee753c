namespace VL2.Profiles;

/// <summary>
/// Answers can overtake each other on their way. So each part of the profile remembers which version of the player it tells of, and nothing
/// older takes its place.
/// </summary>
internal sealed class ProfileVersions
{
    private readonly Dictionary<Enum, int> parts = [];

    /// <summary>All that has happened up to this one is known. The server tells the rest with its next answer.</summary>
    public int known { get; private set; }

    public void Know(int version) => known = int.Max(known, version);

    /// <summary>Another server counts anew.</summary>
    public void Forget()
    {
        parts.Clear();
        known = 0;
    }

    /// <param name="part">A section of the profile, or what changes with a record of its own.</param>
    /// <param name="version">0 for what no server has said.</param>
    /// <returns>Whether nothing newer is known.</returns>
    public bool Take(Enum part, int version)
    {
        if (version == 0) return true;
        if (version < parts.GetValueOrDefault(part)) return false;
        parts[part] = version;
        return true;
    }
}
