namespace VL2.Database;

/// <summary>The tests in which the player takes part: some records exist only for some players.</summary>
public interface IPlayerGroups
{
    bool IsIn(TestVariantMask variants);

    bool HasAnySplitTest(string splitTest);

    /// <summary>None while nobody has signed in; then the records of all tests are hidden.</summary>
    static IPlayerGroups? current { get; set; }
}
