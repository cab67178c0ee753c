using VL2.Database;

namespace VL2.Content.Rules;

/// <summary>
/// No record that decides matches is there only for those who take part in a test, since people of one match have the same records.
/// </summary>
internal sealed class TestRecordRule : RecordRule<DatabaseItemBase>
{
    protected override void Check(DatabaseItemBase record)
        => Expect(!(record.splitTestCheck || record.testVariantCheck) || !RecordClasses.ofMatches.Find(record.GetType().Name).Any(),
            nameof(record.splitTestCheck), "Matches read this record, so it can't depend on a test");
}
