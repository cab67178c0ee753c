using KX.Content.Data;

namespace VL2.Database;

/// <summary>Finds records without a unique number, and suggests a free one.</summary>
public sealed class IdCheck
{
    private readonly List<DataError> errors = [];
    private readonly RecordLoader loader;
    private readonly string field;
    private readonly ILookup<long, DataAsset> owners;
    private readonly HashSet<long> offered = [];

    private IdCheck(RecordLoader loader, string field, IEnumerable<DataAsset> records)
    {
        (this.loader, this.field) = (loader, field);
        owners = records.OrderBy(IsCopied).ThenBy(record => record.name, StringComparer.Ordinal).ToLookup(GetNumber);
    }

    /// <summary>Checks that no two records share an id, and that clientId and mapId are unique within each class.</summary>
    public static IEnumerable<DataError> Run(RecordLoader loader)
    {
        var records = loader.Origins.Keys;
        var errors = new IdCheck(loader, "id", records.Where(NeedsId)).Check();
        foreach (var kind in records.GroupBy(record => record.GetType()))
            foreach (var field in new[] { "clientId", "mapId" })
                if (kind.Key.GetField(field) != null) errors.AddRange(new IdCheck(loader, field, kind).Check());
        return errors;
    }

    private static bool NeedsId(DataAsset record)
        => record is DatabaseItemBase { inDatabase: true } or DatabaseMonoItemBase { inDatabase: true };

    private List<DataError> Check()
    {
        foreach (var same in owners)
        {
            if (field == "id" && same.Key == 0) ReportMissing(same);
            else foreach (var record in same.Skip(1)) ReportDuplicate(record, same.First());
        }
        return errors;
    }

    private void ReportMissing(IEnumerable<DataAsset> records)
    {
        foreach (var record in records) Report(record, $"This {record.GetType().Name} needs an \"id\"; {FindFree(record)} is free");
    }

    private void ReportDuplicate(DataAsset record, DataAsset first)
    {
        var other = GetPlace(first);
        if (IsCopied(record))
            errors.Add(new(GetRootNode(record),
                $"\"{record.name.Split('.')[1]}\" is copied from {other.file} with its ids: write it here, with ids of its own"));
        else
            Report(record,
                $"{other.file}({other.line}) has the {field} {GetNumber(record)} too; {FindFree(record)} is free for the newer one");
    }

    /// <summary>
    /// Returns the next free number after the record's own number, or after the highest number of its class if the record has none. No number is
    /// suggested twice.
    /// </summary>
    private long FindFree(DataAsset record)
    {
        var number = GetNumber(record);
        if (number == 0) number = owners.SelectMany(same => same).Where(other => other.GetType() == record.GetType()).Max(GetNumber);
        do number++; while (owners.Contains(number) || !offered.Add(number));
        return number;
    }

    private long GetNumber(DataAsset record) => Convert.ToInt64(record.GetType().GetField(field)!.GetValue(record));

    /// <summary>
    /// Whether the record is a part that comes from another file, because the record that contains it is "like" a record in that file.
    /// </summary>
    private bool IsCopied(DataAsset record) => loader.Origins[record].file != GetRootNode(record).file;

    // a part is named by its place, such as "heroes/marshal.skin.defaultSkin"
    private DataNode GetRootNode(DataAsset record)
        => loader.Origins[loader.Find(record.name.Split('.')[0]) ?? record];

    private DataNode GetPlace(DataAsset record) => loader.Origins[record][field] ?? loader.Origins[record];

    private void Report(DataAsset record, string message) => errors.Add(new(GetPlace(record), message));
}
