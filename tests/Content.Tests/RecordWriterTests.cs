using System.Collections;
using System.Reflection;
using Game.Tests.Database;
using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;

namespace Content.Tests;

/// <summary>Tests that everything the game reads stays the same when it's written and read again.</summary>
public sealed class RecordWriterTests(RecordWriterTests.RewrittenRecords rewrittenRecords) : IClassFixture<RecordWriterTests.RewrittenRecords>
{
    [Fact]
    public void MapsStayTheSameAfterWritingAndReading() => Compare(record => record is MapHeader);

    [Fact]
    public void RecordsExceptMapsStayTheSameAfterWritingAndReading() => Compare(record => record is not MapHeader);

    private void Compare(Func<DataAsset, bool> isMeant)
    {
        var records = rewrittenRecords.records.Where(isMeant).ToArray();
        Assert.NotEmpty(records);
        Assert.Empty(rewrittenRecords.again.Errors);
        foreach (var record in records) AssertSame(record, rewrittenRecords.again.Find(record.name), record.name);
    }

    /// <summary>Compares two objects part by part. Records with files of their own are compared separately.</summary>
    private static void AssertSame(object? first, object? second, string place)
    {
        (first, second) = (Open(first), Open(second));
        if (first == null || second == null || first.GetType() != second.GetType())
            Assert.Fail($"{place}: {first ?? "nothing"} became {second ?? "nothing"}");
        if (first is DataAsset record && record.name != place) Assert.Equal(record.name, ((DataAsset)second).name);
        else if (first is IList list)
        {
            Assert.True(list.Count == ((IList)second).Count, $"{place} has another length");
            for (var i = 0; i < list.Count; i++) AssertSame(list[i], ((IList)second)[i], $"{place}[{i}]");
        }
        else if (first is string or ValueType && first.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance) is [])
            Assert.True(first.Equals(second), $"{place}: {first} became {second}");
        else foreach (var field in first.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
            if (field.GetValue(first) != null || field.GetValue(second) != null)
                AssertSame(field.GetValue(first), field.GetValue(second), $"{place}.{field.Name}");
    }

    private static object? Open(object? value) => value switch
    {
        Func<MapData?> map => map(),
        Curve curve => curve.keys,
        Gradient gradient => gradient.keys,
        _ => value,
    };

    /// <summary>All records as they are in the project, and as they are after being written and read again.</summary>
    public sealed class RewrittenRecords : IDisposable
    {
        private readonly RecordFolder folder;

        public DataAsset[] records { get; }
        public RecordLoader again { get; }

        public RewrittenRecords()
        {
            records = [.. new RecordLoader(ContentFolder.Of("data"), DatabaseManager.classes).Origins.Keys.Where(record =>
                !record.name.Contains('.'))];
            folder = new([.. records.Select(record => (record.name, RecordWriter.Write(record)))]);
            again = folder.Load();
        }

        public void Dispose() => folder.Dispose();
    }
}
