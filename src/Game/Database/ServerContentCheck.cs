using System.Reflection;
using System.Text.RegularExpressions;
using KX.Content;
using KX.Content.Data;
using KX.Engine;
using VL2.Database.Managers;
using VL2.Packs;

namespace VL2.Database;

/// <summary>
/// Looks at what the owner of a server has written before anybody plays by it. The server does so at its start, and a game that comes there for
/// itself. So both see the same, and neither has to believe the other.
/// </summary>
public sealed partial class ServerContentCheck
{
    /// <summary>
    /// Characters of the longest text that is taken. Those of the game have less than a thousand, and to lay out a very long one takes for ever.
    /// </summary>
    private const int LongestText = 5000;

    /// <summary>
    /// How many of the largest pictures would be as large as all pictures together may be. Painted, each of the largest takes 4 MB, however small
    /// its file is.
    /// </summary>
    private const int MostLargePictures = 64;

    private readonly List<DataFault> found = [];
    private readonly List<(object value, DataNode node)> read = [];
    private readonly HashSet<string> texts;

    /// <summary>The server's texts that the game doesn't have.</summary>
    private readonly Dictionary<string, DataNode> newTexts = [];
    private readonly ServerContent server;

    private ServerContentCheck(ServerContent server)
    {
        this.server = server;
        texts = ReadTexts();
    }

    /// <returns>All records of the game, as they are on that server.</returns>
    /// <exception cref="InvalidDataException">Its message names all faults, each with its file and line.</exception>
    public static MatchRecords Run(ServerContent server)
    {
        var check = new ServerContentCheck(server);
        check.CheckPictures();
        var records = check.CheckRecords();
        if (check.found.Count > 0) throw new InvalidDataException(string.Join('\n', check.found.Select(server.Locate).Distinct()));
        check.TellUnused();
        return records;
    }

    /// <returns>The keys of all texts there are, also of those that come with the game.</returns>
    private HashSet<string> ReadTexts()
    {
        var keys = new HashSet<string>();
        foreach (var language in server.FindIn("texts"))
            foreach (var (key, text) in server.Read($"texts/{language}.json", found.Add)?.members ?? [])
                if (key.StartsWith("Number|")) found.Add(new(text, "How numbers are written belongs to the language"));
                else if (TellsWhere(key)) found.Add(new(text, "Where people play, and who wants a password, is said in the same words everywhere"));
                else if (key.StartsWith("Links|") && !LeadsSomewhere(text.text))
                    found.Add(new(text, "This is no address, such as https://play.example.org or help@example.org"));
                else if (text.kind != DataNode.Kind.Text) found.Add(new(text, $"{text} stands where a text belongs"));
                else if (text.text.Length > LongestText) found.Add(new(text, $"A text has at most {LongestText} letters"));
                else if (Form().IsMatch(text.text)) found.Add(new(text, "Only a number stands between braces, such as {0}"));
                else newTexts[key] = text;
        foreach (var file in Directory.GetFiles(ContentFolder.Of("texts"), "*.json"))
            foreach (var (key, _) in DataFile.Parse(File.ReadAllBytes(file), file).members)
            {
                keys.Add(key);
                newTexts.Remove(key);
            }
        keys.UnionWith(newTexts.Keys);
        return keys;
    }

    /// <summary>
    /// Whether a text says where the player is. By such a text a server could pass itself off as another one, or hide the way home.
    /// </summary>
    private static bool TellsWhere(string key) => key.StartsWith("Server|") || key.StartsWith("Login|");

    /// <summary>Whether a button can lead to an address. Otherwise there would be no button, and nobody would know why.</summary>
    private static bool LeadsSomewhere(string address) => address == "" || (address.Contains('@') && !address.Contains('/'))
        || (Uri.TryCreate(address.Replace("{0}", "ann"), UriKind.Absolute, out var page) && page.Scheme is "http" or "https");

    private void CheckPictures()
    {
        const int Most = MostLargePictures * PackedPicture.LongestSide * PackedPicture.LongestSide;
        var points = 0L;
        foreach (var (id, file) in server.pictures)
            if (PackedPicture.FindFault(file) is { } fault) Report(id, fault);
            else if (points <= Most && (points += PackedPicture.CountPoints(file)) > Most)
                Report(id, $"Up to here the pictures have more points than {MostLargePictures} of the largest, and that is the most");

        void Report(PictureId id, string fault) => found.Add(new(server.FileOf($"pictures/{id}.png"), 1, fault));
    }

    private MatchRecords CheckRecords()
    {
        var loader = new RecordLoader(ContentFolder.Of("data"), DatabaseManager.classes, (value, node) => read.Add((value, node)), server);
        foreach (var map in loader.Origins.Keys.OfType<MapHeader>().ToArray()) map.OnLoad(); // what is built for a battle hides its faults until then
        found.AddRange(loader.Faults);
        found.AddRange(IdCheck.Run(loader));
        foreach (var (value, node) in read) CheckReference(value, node);
        foreach (var (record, node) in loader.Origins)
            if (record.GetType().IsDefined(typeof(SameEverywhereAttribute)) && (server.Has(node) || server.Changes(node)))
                Report(node, $"No server can have its own {record.GetType().Name}");
        foreach (var (value, node) in loader.Origins.Select(entry => ((object)entry.Key, entry.Value)).Concat(read))
            DatabaseManager.rules.Check(value, node, Report, rule => !rule.needsGame);
        CheckNumbers();
        return new(new RecordIndex(loader.Origins.Keys.OfType<DatabaseItemBase>(), isForEverybody: true));
    }

    /// <summary>Whatever it names has to be among the files of the game, or its own.</summary>
    private void CheckReference(object value, DataNode node)
    {
        if (!server.Has(node)) return;
        if (value is PictureId { isEmpty: false } picture && !server.pictures.ContainsKey(picture) && !IsThere("pictures", node.text, ".svg"))
            Report(node, $"There is no picture {node}");
        if (value is SoundId { isEmpty: false } && !IsThere("sounds", node.text, ".json")) Report(node, $"There is no sound {node}");
        if (value is not LocalizationKey { key: { } key }) return;
        if (key.Length > LongestText) Report(node, $"A text has at most {LongestText} letters");
        else if (key.Contains('|') && !texts.Contains(key)) Report(node, $"There is no text {node}");
    }

    /// <summary>
    /// Tells of texts that nothing uses. Mostly somebody has misspelled a name, and wonders why the game shows the usual text. It harms nobody.
    /// </summary>
    private void TellUnused()
    {
        var subjects = read.Where(entry => server.Has(entry.node)).Select(entry => (entry.value as LocalizationKey?)?.key).OfType<string>()
            .Select(GetSubject).Append("Event").ToHashSet(); // events name theirs by themselves
        foreach (var (key, text) in newTexts)
            if (!subjects.Contains(GetSubject(key))) Log.Warning($"{new DataFault(text, $"Nothing in the game shows \"{key}\"")}");
    }

    private static string GetSubject(string key) => key.Split('|')[0];

    private static bool IsThere(string folder, string name, string ending)
        => PlainName().IsMatch(name) && File.Exists(ContentFolder.Of($"{folder}/{name}{ending}"));

    private void CheckNumbers()
    {
        if (server.Read("numbers.json") is not { } numbers) return;
        var used = read.Select(entry => entry.node["key"]?.text).OfType<string>().ToHashSet();
        foreach (var (key, number) in numbers.members)
            if (!used.Contains(key)) Report(number, $"No record names the key \"{key}\" beside a number");
    }

    private void Report(DataNode at, string message) => found.Add(new(at, message));

    /// <summary>A place in a text that says how wide something is written there, which can be a million letters.</summary>
    [GeneratedRegex(@"\{\s*\d+\s*[,:]")]
    private static partial Regex Form();

    /// <summary>The name of a file within the folders of the game.</summary>
    [GeneratedRegex(@"^[\w-]+(/[\w-]+)*\z")]
    private static partial Regex PlainName();
}
