namespace VL2.Database;

/// <summary>During one timed challenge players see substitutes in place of some skins. Tells when a skin is shown.</summary>
public enum SubstituteFilter
{
    Any,
    Fake,
    Original,
}

internal static class SubstituteFilterExtensions
{
    public static bool Allows(this SubstituteFilter filter, bool substitutes)
        => filter == SubstituteFilter.Any || filter == SubstituteFilter.Fake == substitutes;
}
