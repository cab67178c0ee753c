namespace VL2.Profiles;

/// <summary>
/// Stores the version of each section of the profile. Answers can arrive in a different order than they were sent, and old data must not replace
/// newer data.
/// </summary>
internal sealed class ProfileVersions
{
    private readonly Dictionary<Enum, int> parts = [];

    /// <summary>The version up to which all changes are known. The server sends later changes with its next answer.</summary>
    public int known { get; private set; }

    public void RaiseTo(int version) => known = int.Max(known, version);

    /// <summary>Resets all versions, since another server has its own numbering.</summary>
    public void Forget()
    {
        parts.Clear();
        known = 0;
    }

    /// <param name="part">A section of the profile, identified by its flag in the request mask or by its event.</param>
    /// <param name="version">The version of the answer; 0 if it has none.</param>
    /// <returns>Whether the data should be applied, because nothing newer is known.</returns>
    public bool Take(Enum part, int version)
    {
        if (version == 0) return true;
        if (version < parts.GetValueOrDefault(part)) return false;
        parts[part] = version;
        return true;
    }
}
