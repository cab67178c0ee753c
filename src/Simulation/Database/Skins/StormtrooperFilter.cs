namespace VL2.Database;

/// <summary>During one timed challenge players see substitutes in place of some skins. Tells when a skin is shown.</summary>
public enum StormtrooperFilter
{
    Any,
    Fake,
    Original,
}

internal static class StormtrooperFilterExtensions
{
    public static bool Allows(this StormtrooperFilter filter, bool substitutes)
        => filter == StormtrooperFilter.Any || filter == StormtrooperFilter.Fake == substitutes;
}
