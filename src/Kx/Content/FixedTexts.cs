using System.Collections.Frozen;

namespace KX.Content;

/// <summary>
/// The texts that say the same on every server, whatever its own ones say. By others a server could pass itself off as another one, keep players from
/// the way home, or send them to an address that they don't see.
/// </summary>
public static class FixedTexts
{
    /// <summary>What stands beside the way home, and the questions before a link to another server.</summary>
    internal static readonly FrozenSet<string> ways = FrozenSet.Create(
        "Common|Ok", "Common|Cancel",
        "Problem|TryAgain", "Problem|PlayOn", "Problem|Quit", "Problem|Copy", "Problem|Send", "Problem|Get",
        "Start|FailedThere", "Start|FailedThereText", "Start|Stuck", "Start|StuckText", "Start|AgainText",
        "Link|Elsewhere", "Link|ElsewhereText", "Link|Go", "Link|Stay");

    public static bool Has(string key) => TellsWhere(key) || key.StartsWith("Web|") || ways.Contains(key);

    /// <summary>Whether a text says where the player is, and who wants a password there.</summary>
    public static bool TellsWhere(string key) => key.StartsWith("Server|") || key.StartsWith("Login|");
}
