using KX.Content;
using KX.Engine;
using VL2.Managers;

namespace Game.Tests.Managers;

public sealed class GameDataManagerTests : IDisposable
{
    private readonly string file = Path.GetTempFileName();

    public void Dispose()
    {
        File.Delete(file);
        GameDataTable.Fill([]);
    }

    [Fact]
    public void ALineInTheFileOverrulesTheNumberOfARecord()
    {
        var cost = new GameDataInt(5, "house-cost");
        GameDataManager.Load(ContentFolder.Of("numbers.json"));
        Assert.Equal(5, cost.value);

        File.WriteAllText(file, "{ \"house-cost\": 12, /* cheaper */ }");
        GameDataManager.Load(file);
        Assert.Equal(12, cost.value);

        File.WriteAllText(file, "{ \"house-cost\": ");
        GameDataManager.Load(file);
        Assert.Equal(12, cost.value);
    }
}
