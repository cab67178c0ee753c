using System.Text.RegularExpressions;
using KX.Content;
using KX.Content.Data;
using KX.Engine;

namespace VL2.Database;

/// <summary>Checks the texts that the owner of a server has written, and knows which texts there are on that server.</summary>
internal sealed partial class ServerTextCheck
{
    /// <summary>
    /// The maximum length of a text in characters. The game's own texts have less than a thousand, and the layout of a very long text would take far
    /// too long.
    /// </summary>
    public const int Longest = 5000;

    /// <summary>The server's texts that the game doesn't have.</summary>
    private readonly Dictionary<string, DataNode> added = [];

    /// <summary>The keys of all texts, including those of the game.</summary>
    private readonly HashSet<string> keys = [];

    /// <param name="report">Called for each error.</param>
    public ServerTextCheck(ServerContent server, Action<DataError> report)
    {
        foreach (var language in server.FindIn("texts"))
            foreach (var (key, text) in server.Read($"texts/{language}.json", report)?.members ?? [])
                if (FindError(key, text) is { } error) report(new(text, error));
                else if (ProtectedTexts.Has(key)) WarnOfFixed(key, text);
                else added[key] = text;
        foreach (var file in Directory.GetFiles(ContentFolder.Of("texts"), "*.json"))
            foreach (var (key, _) in DataFile.Parse(File.ReadAllBytes(file), file).members)
            {
                keys.Add(key);
                added.Remove(key);
            }
        keys.UnionWith(added.Keys);
    }

    public bool Has(string key) => keys.Contains(key);

    /// <summary>Warns about the server's texts that nothing seems to use. Usually their keys are misspelled.</summary>
    /// <param name="used">The keys to which the server's records refer.</param>
    public void WarnOfUnused(IEnumerable<string> used)
    {
        var subjects = used.Select(GetSubject).Concat(["Event", "Learning"]).ToHashSet(); // the game composes these keys at runtime
        foreach (var (key, text) in added)
            if (!subjects.Contains(GetSubject(key)))
                Log.Warning($"{new DataError(text, $"The game never shows the text \"{key}\": is the key misspelled?")}");
    }

    /// <summary>Warns about a text that servers can't change. The server still starts, and players read the game's own text.</summary>
    private static void WarnOfFixed(string key, DataNode text)
        => Log.Warning($"{new DataError(text, $"Servers can't change the text \"{key}\": players see the game's own")}");

    private static string GetSubject(string key) => key.Split('|')[0];

    private static string? FindError(string key, DataNode text)
    {
        if (key.StartsWith("Number|")) return "Servers can't change how numbers are written";
        if (ProtectedTexts.IsAboutServers(key)) return "Servers can't change texts about servers and passwords";
        if (key.StartsWith("Links|") && !LeadsSomewhere(text.text))
            return "This isn't an address such as https://play.example.org or help@example.org";
        if (text.kind != DataNode.Kind.Text) return $"{text} stands where a text belongs";
        if (text.text.Length > Longest) return $"A text has at most {Longest} letters";
        return Form().IsMatch(text.text) ? "Braces can only contain a number, such as {0}" : null;
    }

    /// <summary>Whether a text is empty, an e-mail address, or the address of a web page.</summary>
    private static bool LeadsSomewhere(string address)
    {
        var isLetter = address.Contains('@') && !address.Contains('/');
        if (address == "" || isLetter) return true;
        return Uri.TryCreate(address.Replace("{0}", "ann"), UriKind.Absolute, out var page) && page.Scheme is "http" or "https";
    }

    /// <summary>
    /// A placeholder with a width or a format, which could make the text a million characters long. It could also arise from words for a feature, so
    /// these can't stand in other braces.
    /// </summary>
    [GeneratedRegex(@"\{\s*\d+\s*[,:]|\{[^{}]*\{\?")]
    private static partial Regex Form();
}
