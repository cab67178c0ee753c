using Server.Economy;
using Server.People;
using Server.Tests.People;
using Tools.Economy;

namespace Server.Tests.Economy;

public sealed class VariantTests
{
    [Fact]
    public void VariantAppliesToItsShareOfPlayersAndIsReported()
    {
        using var folder = new EconomyFolder();
        Write(folder, "gifts.welcome.0.gold", "777", percent: 30);
        var economy = EconomyReader.Load(folder.path);
        Assert.Equal(30, Enumerable.Range(1, 100).Count(person => economy.For(person).gifts.welcome[0].CountOf<Gold>() == 777));
        var (usual, index) = (economy.gifts.welcome[0].CountOf<Gold>(), 0);
        Assert.NotEqual(777, usual);

        economy.variants[0].percent = 100; // all players
        var simulation = new PlayerSimulation(economy: economy);
        Assert.Equal("Test", simulation.profile.analytics!.splitTest);
        simulation.Do(context => index = context.economy.gifts.welcome[0].CountOf<Gold>());
        Assert.Equal((777, usual), (index, simulation.economy.gifts.welcome[0].CountOf<Gold>()));
    }

    [Theory]
    [InlineData("gifts.welcome.9.gold", "5", "There is no value at \"gifts.welcome.9.gold\"")]
    [InlineData("gifts.welcome.0.gold", "\"much\"", "\"much\" stands where a whole number belongs")]
    [InlineData("heroes.levels.0.gold", "5", "A/B tests can't change \"heroes.levels.0.gold\"")]
    public void InvalidVariantIsReportedWithAReason(string at, string value, string error)
    {
        using var folder = new EconomyFolder();
        Write(folder, at, value);
        Assert.Contains($"content/economy/variants/test.json(1): {error}",
            Assert.Throws<InvalidDataException>(() => EconomyReader.Load(folder.path)).Message);
    }

    [Theory]
    [InlineData(60, 41, false)]
    [InlineData(60, 40, true)]
    public void VariantPercentagesCannotExceedOneHundred(int first, int second, bool isFine)
    {
        using var folder = new EconomyFolder();
        Write(folder, "gifts.welcome.0.gold", "151", first);
        File.Copy(folder.Of("variants/test.json"), folder.Of("variants/other.json"));
        folder.Replace("variants/other.json", "\"Test\", \"percent\": 60", $"\"Other\", \"percent\": {second}");
        Assert.Equal(isFine ? 0 : 2, new EconomyCheck(folder.path).errors.Count());
    }

    private static void Write(EconomyFolder folder, string at, string value, int percent = 10)
    {
        Directory.CreateDirectory(folder.Of("variants"));
        File.WriteAllText(folder.Of("variants/test.json"),
            $$"""{ "name": "Test", "percent": {{percent}}, "lines": [{ "at": "{{at}}", "value": {{value}} }] }""");
    }
}
