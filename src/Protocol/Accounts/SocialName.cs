using System.Text.RegularExpressions;

namespace VL2.ServerApi;

/// <summary>How people are called on a <see cref="SocialNetwork"/>.</summary>
public static partial class SocialName
{
    /// <summary>It becomes a part of an address, so nothing in it may lead anywhere else.</summary>
    public static bool IsAllowed(string? name) => name != null && Form().IsMatch(name);

    [GeneratedRegex(@"^[a-zA-Z0-9_][a-zA-Z0-9_.-]{0,63}\z")]
    private static partial Regex Form();
}
