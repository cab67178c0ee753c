using System.Globalization;
using System.Text.RegularExpressions;

namespace KX.Engine;

/// <summary>The version of this build.</summary>
public static class ProductInfo
{
    /// <summary>The version that games and servers tell each other. Several releases can have the same.</summary>
    public static readonly ProductVersion VERSION = new(1, 16, 0, "b");

    /// <summary>
    /// Raise this number with each release, even if <see cref="VERSION"/> stays the same. A release doesn't change data that was saved with a higher
    /// number than its own, since it would lose a part of it.
    /// </summary>
    public const int ReleaseNumber = 1_016_002;

    /// <summary>The version that players see, such as 1.16.2b for the release 1016002. It differs from release to release.</summary>
    public static readonly ProductVersion Release = VERSION with { release = ReleaseNumber % 1000 };
}

public sealed partial record ProductVersion(int major, int minor, int release, string type)
{
    /// <returns>Null if the text isn't a version.</returns>
    public static ProductVersion? Read(string? text) => Form().Match(text ?? "") is not { Success: true, Groups: var parts } ? null
        : new(Number(parts[1]), Number(parts[2]), Number(parts[3]), parts[4].Value);

    /// <summary>The version as a single number, such as 1016000 for 1.16.0.</summary>
    public int number => (major * 1000 + minor) * 1000 + release;

    public override string ToString() => $"{major}.{minor}.{release}{type}";

    private static int Number(Group part) => int.Parse(part.ValueSpan, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"^([0-9]{1,3})\.([0-9]{1,3})\.([0-9]{1,3})([a-z]?)\z")]
    private static partial Regex Form();
}
