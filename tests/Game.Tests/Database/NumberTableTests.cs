/*
 * Checks how NumberTable.Load puts numbers from a file over the default of a GameDataInt with the
 * same key. The table is static, so Dispose empties it after each test.
 */
using KX.Content;
using VL2.Database;

namespace Game.Tests.Database;

public sealed class NumberTableTests : IDisposable
{
    private static readonly GameDataInt cost = new(5, "house-cost");

    private readonly string file = Path.GetTempFileName();

    public void Dispose()
    {
        File.Delete(file);
        GameDataTable.Fill([]);
    }

    [Fact]
    public void ALineInTheFileOverrulesTheNumberOfARecord()
    {
        NumberTable.Load();
        Assert.Equal(5, cost.value);

        // The comment and the comma after the last entry are allowed.
        File.WriteAllText(file, "{ \"house-cost\": 12, /* cheaper */ }");
        NumberTable.Load(file);
        Assert.Equal(12, cost.value);

        // Text that ends too early leaves the last good value, 12, in place.
        File.WriteAllText(file, "{ \"house-cost\": ");
        NumberTable.Load(file);
        Assert.Equal(12, cost.value);
    }

    /// <summary>With different numbers the server's matches would differ from those of its players.</summary>
    [Fact]
    public void AServerReadsThemWithItsRecords()
    {
        GameDataTable.Fill([new("house-cost", 12)]);
        MatchRecords.Load();
        Assert.Equal(5, cost.value);
    }
}
