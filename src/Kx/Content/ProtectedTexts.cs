using System.Collections.Frozen;

namespace KX.Content;

/// <summary>
/// Texts that a server can't replace with its own texts. Otherwise a server could pretend to be another server, keep players from leaving, or send
/// them to an address that they don't see.
/// </summary>
public static class ProtectedTexts
{
    /// <summary>Texts of the screens on which players can leave a server, and of the question before a link opens another server.</summary>
    internal static readonly FrozenSet<string> ways = FrozenSet.Create(
        "Common|Ok", "Common|Cancel",
        "Problem|TryAgain", "Problem|PlayOn", "Problem|Quit", "Problem|Copy", "Problem|Send", "Problem|Get",
        "Start|FailedThere", "Start|FailedThereText", "Start|Stuck", "Start|StuckText", "Start|AgainText",
        "Link|Elsewhere", "Link|ElsewhereText", "Link|Go", "Link|Stay");

    public static bool Has(string key) => IsAboutServers(key) || key.StartsWith("Web|") || ways.Contains(key);

    /// <summary>Whether the text is about servers or signing in.</summary>
    public static bool IsAboutServers(string key) => key.StartsWith("Server|") || key.StartsWith("Login|");
}
