using KX.Content;
using KX.Content.Data;
using Stage.Texts;
using VL2.Content.Rules;
using VL2.Database;

namespace VL2.Content;

/// <summary>Reads all records as the game does and looks for faults in them, each with its file and line.</summary>
public sealed class DataCheck
{
    private readonly List<(object value, DataNode node)> read = [];
    private readonly RecordLoader loader;

    private DataCheck(string folder) => loader = new RecordLoader(folder, (value, node) => read.Add((value, node)));

    /// <param name="content">The folder with data, pictures and sounds. The texts are those that are loaded.</param>
    public static DataCheck Run(string content)
    {
        var check = new DataCheck(Path.Combine(content, "data"));
        check.LoadMaps();
        check.CheckIds();
        check.CheckNumbers();
        check.CheckReferences(content);
        foreach (var (record, node) in check.loader.Origins.ToArray()) RecordRule.CheckAll(record, node, check.loader.Report);
        return check;
    }

    public IEnumerable<string> faults => loader.Faults.OrderBy(fault => fault.file, StringComparer.Ordinal).ThenBy(fault => fault.line).Select(fault => fault.ToString());

    /// <summary>The keys of all texts that records refer to.</summary>
    public IEnumerable<string> texts => read.Select(entry => entry.value).OfType<LocalizationKey>().Select(key => key.key!);

    /// <summary>What is loaded only for a battle can hide faults too.</summary>
    private void LoadMaps()
    {
        for (var i = 0; i < read.Count; i++) // grows while it is walked
            if (read[i].value is IResource resource) resource.Load(this);
    }

    private void CheckIds()
    {
        var known = new Dictionary<long, DataNode>();
        foreach (var (record, node) in loader.Origins.OrderBy(entry => entry.Value.file, StringComparer.Ordinal).ThenBy(entry => entry.Value.line))
        {
            if (GetId(record) is not { } id) continue;
            var at = node["id"] ?? node;
            if (id == 0) Report(at, $"A {record.GetType().Name} needs an \"id\"");
            else if (!known.TryAdd(id, at)) Report(at, $"The id {id} belongs to {known[id].file}({known[id].line}) already");
        }
    }

    /// <summary>The numbers by which server, profiles and others name records of one class.</summary>
    private void CheckNumbers()
    {
        var known = new HashSet<(Type, string, object)>();
        foreach (var (record, node) in loader.Origins)
            foreach (var name in new[] { "clientId", "mapId" })
                if (record.GetType().GetField(name)?.GetValue(record) is { } number && !known.Add((record.GetType(), name, number)))
                    Report(node[name] ?? node, $"Another {record.GetType().Name} has the {name} {number} already");
    }

    private static long? GetId(DataAsset record) => record switch
    {
        DatabaseItemBase { inDatabase: true } item => item.id,
        DatabaseMonoItemBase { inDatabase: true } item => item.id,
        _ => null,
    };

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

    private void Report(DataNode at, string message) => loader.Report(new(at, message));
}
