using Server.Economy;

namespace Server.Tests.Economy;

public sealed class EconomyReaderTests
{
    [Fact]
    public void ReadsTheEconomyOfTheGame() => Assert.Equal(20, EconomyReader.Load().matches.win.gold);

    [Theory]
    [InlineData("\"copies\": 0", "\"copys\": 0", "content/economy/matches.json(3): Result has no field \"copys\". It has copies")]
    [InlineData("\"copies\": 0", "\"roadPoints\": 0", "content/economy/matches.json(3): \"roadPoints\" stands here twice")]
    [InlineData(", \"copies\": 0", "", "content/economy/matches.json(3): \"copies\" is missing")]
    [InlineData("\"gold\": 20", "\"gold\": 2.5", "content/economy/matches.json(3): 2.5 stands where a whole number belongs")]
    [InlineData("\"gold\": 20", "\"gold\": 2147483648", "content/economy/matches.json(3): 2147483648 is too high, and the maximum is 1000000000")]
    [InlineData("\"Satchel\"", "\"Basket\"", "content/economy/matches.json(12): \"Basket\" is none of None, Pouch, Satchel, Trunk, Coffer, Toolbox")]
    public void ErrorNamesFileLineAndReason(string right, string wrong, string error)
    {
        using var folder = new EconomyFolder();
        folder.Replace("matches.json", right, wrong);
        Assert.Equal(error, Assert.Throws<InvalidDataException>(() => EconomyReader.Load(folder.path)).Message.Split('\n')[0]);
    }

    [Fact]
    public void NamesFilesThatAreMissingOrUnknown()
    {
        using var folder = new EconomyFolder();
        File.Move(folder.Of("matches.json"), folder.Of("games.json"));
        Assert.Equal(
            ["content/economy/matches.json(1): This file is missing", "content/economy/games.json(1): The server doesn't use this file: check its name"],
            EconomyReader.Read(folder.path).errors.Select(error => error.ToString()));
    }
}
