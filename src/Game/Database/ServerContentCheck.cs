using System.Reflection;
using System.Text.RegularExpressions;
using KX.Content;
using KX.Content.Data;
using KX.Engine;
using VL2.Database.Managers;
using VL2.Packs;

namespace VL2.Database;

/// <summary>
/// Checks the changes to the game that a server's owner has made. The server runs this check when it starts, and players' games run it when they
/// download the changes.
/// </summary>
public sealed partial class ServerContentCheck
{
    /// <summary>
    /// The maximum total size of a server's pictures, as a number of pictures of the largest allowed size. One such picture takes 4 MB of memory when
    /// it is drawn.
    /// </summary>
    private const int MaxLargePictures = 64;

    private readonly List<DataError> found = [];
    private readonly ServerContent server;
    private readonly ServerTextCheck texts;
    private readonly AllRecordData data;

    private ServerContentCheck(ServerContent server)
    {
        this.server = server;
        texts = new(server, found.Add);
        data = new(ContentFolder.Of("data"), server);
    }

    /// <returns>All records of the game, as they are on that server.</returns>
    /// <exception cref="InvalidDataException">The changes have errors. The message lists them with their files and lines.</exception>
    public static MatchRecords Run(ServerContent server)
    {
        var check = new ServerContentCheck(server);
        check.CheckPictures();
        check.CheckRecords();
        if (check.found.Count > 0) throw new InvalidDataException(string.Join('\n', check.found.Select(server.Locate).Distinct()));
        check.WarnOfUnusedTexts();
        return new(new RecordIndex(check.data.loader.Origins.Keys.OfType<DatabaseItemBase>(), isForEverybody: true));
    }

    private void CheckPictures()
    {
        const int Most = MaxLargePictures * PackedPicture.MaxSide * PackedPicture.MaxSide;
        var points = 0L;
        foreach (var (id, file) in server.pictures)
            if (PackedPicture.FindError(file) is { } error) Report(id, error);
            else if (points <= Most && (points += PackedPicture.CountPixels(file)) > Most)
                Report(id, $"Up to here the pictures have more points than {MaxLargePictures} of the largest, and that is the most");

        void Report(PictureId id, string error) => found.Add(new(server.GetPath($"pictures/{id}.png"), 1, error));
    }

    private void CheckRecords()
    {
        var origins = data.loader.Origins;
        found.AddRange(data.loader.Errors);
        found.AddRange(IdCheck.Run(data.loader));
        foreach (var (value, node) in data.values) CheckReference(value, node);
        foreach (var (record, node) in origins)
            if (record.GetType().IsDefined(typeof(SameOnAllServersAttribute)) && (server.Has(node) || server.Changes(node)))
                Report(node, $"No server can have its own {record.GetType().Name}");
        CheckNumbers();
        CheckRules();
    }

    /// <summary>
    /// Checks all records against the record rules. An error in one record can make the rules for another one throw an exception, so exceptions are
    /// reported only if no other errors were found.
    /// </summary>
    private void CheckRules()
    {
        var lost = new List<DataError>();
        foreach (var (value, node) in data.all)
            try
            {
                DatabaseManager.validators.Check(value, node, Report, rule => rule is { needsGame: false, isWarning: false });
                DatabaseManager.validators.Check(value, node, (at, message) => server.Warn(new(at, message)),
                    rule => rule is { needsGame: false, isWarning: true });
            }
            catch (Exception error)
            {
                lost.Add(new(node, $"This {value.GetType().Name} can't be used in matches: {error.Message}"));
            }
        if (found.Count == 0) found.AddRange(lost);
    }

    /// <summary>Checks that a picture, sound or text exists if a value in the server's files refers to it.</summary>
    private void CheckReference(object value, DataNode node)
    {
        if (!server.Has(node)) return;
        if (value is PictureId { isEmpty: false } picture && !server.pictures.ContainsKey(picture) && !Exists("pictures", node.text, ".svg"))
            Report(node, $"There is no picture {node}");
        if (value is SoundId { isEmpty: false } && !Exists("sounds", node.text, ".json")) Report(node, $"There is no sound {node}");
        if (value is not LocalizationKey { key: { } key }) return;
        if (key.Length > ServerTextCheck.Longest) Report(node, $"A text has at most {ServerTextCheck.Longest} letters");
        else if (key.Contains('|') && !texts.Has(key)) Report(node, $"There is no text {node}");
    }

    private void WarnOfUnusedTexts() => texts.WarnOfUnused(data.values.Where(entry => server.Has(entry.node))
        .Select(entry => (entry.value as LocalizationKey?)?.key).OfType<string>());

    private static bool Exists(string folder, string name, string ending)
        => PlainName().IsMatch(name) && File.Exists(ContentFolder.Of($"{folder}/{name}{ending}"));

    private void CheckNumbers()
    {
        if (server.Read("numbers.json") is not { } numbers) return;
        var used = data.values.Select(entry => entry.node["key"]?.text).OfType<string>().ToHashSet();
        foreach (var (key, number) in numbers.members)
            if (!used.Contains(key)) Report(number, $"No record names the key \"{key}\" beside a number");
    }

    private void Report(DataNode at, string message) => found.Add(new(at, message));

    /// <summary>The name of a file within the folders of the game.</summary>
    [GeneratedRegex(@"^[\w-]+(/[\w-]+)*\z")]
    private static partial Regex PlainName();
}
