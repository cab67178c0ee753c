/*
 * Checks how numbers from a file overrule the default of an OverridableInt, found by its key. The
 * overrides are static, so each test ends by clearing them.
 */
using KX.Content;
using VL2.Database;

namespace Game.Tests.Database;

public sealed class NumberOverridesFileTests : IDisposable
{
    private static readonly OverridableInt cost = new(5, "house-cost");

    private readonly string file = Path.GetTempFileName();

    public void Dispose()
    {
        File.Delete(file);
        NumberOverrides.Fill([]);
    }

    [Fact]
    public void ALineInTheFileOverrulesTheNumberOfARecord()
    {
        // Without a path, the record's own 5 stays in force.
        NumberOverridesFile.Load();
        Assert.Equal(5, cost.value);

        File.WriteAllText(file, "{ \"house-cost\": 12, /* cheaper */ }");
        NumberOverridesFile.Load(file);
        Assert.Equal(12, cost.value);

        // This text breaks off before its value, so loading it must keep the 12 read before.
        File.WriteAllText(file, "{ \"house-cost\": ");
        NumberOverridesFile.Load(file);
        Assert.Equal(12, cost.value);
    }

    /// <summary>With different numbers the server's matches would differ from those of its players.</summary>
    [Fact]
    public void LoadingMatchRecordsReplacesNumberOverrides()
    {
        // Stands for an override left from earlier, which MatchRecords.Load has to drop.
        NumberOverrides.Fill([new("house-cost", 12)]);
        MatchRecords.Load();
        Assert.Equal(5, cost.value);
    }
}
