using VL2.Database;

namespace VL2.Content.Rules;

/// <summary>Records that influence matches can't be limited to players in an A/B test, since all players of a match need the same records.</summary>
internal sealed class SplitTestRecordValidator : RecordValidator<DatabaseItemBase>
{
    protected override void Check(DatabaseItemBase record)
        => Expect(!(record.splitTestCheck || record.testVariantCheck) || !RecordClasses.ofMatches.Find(record.GetType().Name).Any(),
            nameof(record.splitTestCheck), "Matches read this record, so it can't depend on a test");
}
