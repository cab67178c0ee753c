using System.Reflection;
using KX.Content;
using KX.Content.Data;
using Stage.Texts;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Content;

/// <summary>Reads all records and finds the errors in them, each with its file and line.</summary>
public sealed class DataCheck
{
    private readonly List<DataError> found = [];
    private readonly AllRecordData data;

    private DataCheck(string folder) => data = new(folder);

    private RecordLoader loader => data.loader;
    private List<(object value, DataNode node)> read => data.values;

    /// <param name="content">The folder with data, pictures and sounds. Texts have to be loaded before.</param>
    public static DataCheck Run(string content)
    {
        var check = new DataCheck(Path.Combine(content, "data"));
        check.found.AddRange(IdCheck.Run(check.loader));
        check.found.AddRange(HeroTreeCheck.Run(check.loader));
        check.found.AddRange(BuildingKindCheck.Run(check.loader));
        check.CheckReferences(content);
        check.CheckUse();
        check.CheckRules();
        return check;
    }

    public IEnumerable<string> errors => loader.Errors.Concat(found).Distinct()
        .OrderBy(error => error.file, StringComparer.Ordinal).ThenBy(error => error.line).Select(error => error.ToString());

    /// <summary>The keys of all texts that records refer to.</summary>
    public IEnumerable<string> texts => read.Select(entry => entry.value).OfType<LocalizationKey>().Select(key => key.key!);

    /// <summary>The keys of the texts that records use as titles or captions.</summary>
    public IEnumerable<string> titles => values.Where(entry => entry.field.Name is "title" or "keyCaption").Select(entry => entry.value.text);

    /// <summary>The keys of all numbers that <see cref="NumberOverrides"/> can override.</summary>
    public IEnumerable<string> numbers => read
        .Select(entry => entry.value switch { OverridableInt number => number.key, OverridableFloat number => number.key, _ => null })
        .OfType<string>();

    /// <summary>All values in records, each with the field that it sets.</summary>
    public IEnumerable<(FieldInfo field, DataNode value)> values
        => from entry in data.all
           from member in entry.node.members
           let filled = entry.value.GetType().GetField(member.name)
           where filled != null
           select (filled, member.value);

    private void CheckReferences(string content)
    {
        foreach (var (value, node) in read)
        {
            switch (value)
            {
                case PictureId { isEmpty: false } picture when !File.Exists(Path.Combine(content, "pictures", $"{picture}.svg")):
                    Report(node, $"There is no picture {node}");
                    break;
                case SoundId { isEmpty: false } sound when !File.Exists(Path.Combine(content, "sounds", $"{sound}.json")):
                    Report(node, $"There is no sound {node}");
                    break;
                case LocalizationKey text when !text.IsNone() && !Localization.Has(text):
                    Report(node, $"There is no text {node}");
                    break;
            }
        }
    }

    /// <summary>Finds unused records: those to which no other record refers, and for which the game doesn't search.</summary>
    private void CheckUse()
    {
        if (loader.Errors.Count > 0) return; // unreadable records may refer to those that seem unused
        if (loader.Find("database") is not DatabaseMap)
            found.Add(new("content/data/database.json", 1, "The root of all data is missing"));
        var used = read.Select(entry => entry.value).OfType<DataAsset>().ToHashSet(ReferenceEqualityComparer.Instance);
        foreach (var (record, node) in loader.Origins)
            if (!IsSearchedFor(record) && !used.Contains(record))
                Report(node, "No other record names this one, so the game never finds it");
    }

    /// <summary>Whether the game can use the record even if no other record refers to it.</summary>
    private static bool IsSearchedFor(DataAsset record)
        => record is DatabaseMap or DatabaseItemBase and not BuildingParametersInfo;

    /// <summary>
    /// Applies all rules to all records. An error that a record shares with the one on which it is based is reported only for the latter.
    /// </summary>
    private void CheckRules()
    {
        var shared = new List<(DataNode record, DataError error)>();
        foreach (var (record, node) in data.all)
            DatabaseManager.validators.Check(record, node, (at, message) =>
            {
                if (HasGap(at)) return;
                var origin = at == node ? GetModel(node) : at;
                if (origin.file == node.file) Report(at, message);
                else shared.Add((node, new(origin, message)));
            });
        foreach (var (record, error) in shared)
            if (!found.Contains(error)) Report(record, error.message);
    }

    private DataNode GetModel(DataNode record)
        => record["like"] is { } like && loader.Find(like.text) is { } model ? loader.Origins[model] : record;

    /// <summary>Whether the value or a part of it couldn't be read, which is reported already.</summary>
    private bool HasGap(DataNode at)
        => loader.HasGap(at) || at.items.Exists(loader.HasGap) || at.members.Exists(member => loader.HasGap(member.value));

    private void Report(DataNode at, string message) => found.Add(new(at, message));
}
