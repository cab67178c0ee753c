namespace VL2.Profiles;

/// <summary>
/// Remembers of each part of the profile which version of the player it tells of. Answers can overtake each other on their way, and nothing older
/// may take the place of what is newer.
/// </summary>
internal sealed class ProfileVersions
{
    private readonly Dictionary<Enum, int> parts = [];

    /// <summary>The version up to which all that has happened is known. The server tells the rest with its next answer.</summary>
    public int known { get; private set; }

    public void Know(int version) => known = int.Max(known, version);

    /// <summary>Forgets all versions, since another server counts anew.</summary>
    public void Forget()
    {
        parts.Clear();
        known = 0;
    }

    /// <param name="part">A section of the profile, or something that changes with a record of its own.</param>
    /// <param name="version">The version of the answer; 0 for what no server has said.</param>
    /// <returns>Whether nothing newer is known.</returns>
    public bool Take(Enum part, int version)
    {
        if (version == 0) return true;
        if (version < parts.GetValueOrDefault(part)) return false;
        parts[part] = version;
        return true;
    }
}
