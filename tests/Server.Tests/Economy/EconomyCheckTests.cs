using Tools.Economy;

namespace Server.Tests.Economy;

public sealed class EconomyCheckTests
{
    [Fact]
    public void TheEconomyOfTheGameIsSound()
    {
        using var folder = new EconomyFolder();
        Assert.Empty(new EconomyCheck(folder.path).errors);
    }

    [Theory]
    [InlineData("shop.json", "{ \"gold\": 2800 }", "{ \"gold\": 8000 }", "Costs 100 gems and gives 106.7 back")]
    [InlineData("shop.json", "{ \"gold\": 800 }", "{ \"gold\": 700 }", "A dearer pack gives more for the same: 23.33 comes after 25")]
    [InlineData("shop.json", "\"dailyQuests\": 1", "\"dailyQuests\": 9",
        "Costs as much as 1120 gold, and brings 1362 to those who hardly play, 2529 to those who play most")]
    [InlineData("shop.json", "{ \"gems\": 40 }, \"days\": 7", "{ \"gems\": 40 }, \"days\": 0", "\"days\" can't be nothing")]
    [InlineData("quests.json", "{ \"wins\": 5, \"reward\": { \"gold\": 50", "{ \"wins\": 5, \"reward\": { \"dailyTokens\": 50",
        "Players see something else than points and suns here")]
    [InlineData("gear.json", "\"spareParts\": 30,", "\"spareParts\": 40,", "A merged piece leaves more spare parts than those that it was made of")]
    [InlineData("gear.json", "\"percent\": [5, 9, 14]", "\"percent\": [5, 9]", "The forge lacks a percentage for RARE artifacts")]
    [InlineData("events/fair.json", "\"percent\": 24", "\"percent\": 25", "The chances add up to 101%")]
    [InlineData("ratings.json", "\"rating\": 100,", "\"rating\": 101,", "The league from 100 on begins without a reward")]
    [InlineData("heroes.json", "\"sharedPercent\": 5", "\"sharedPercent\": 50", "With other people levels can mean 28%, and 2% are fair")]
    [InlineData("heroes.json", "\"tree\": [1, 1, 2]", "\"tree\": [1, 2, 2]",
        "heroes/marshal needs 60 points for the whole tree and gets 49, so a choice could be wrong")]
    [InlineData("cards.json", "{ \"copies\": 300, \"gold\": 1200, \"runes\": 40 }", "", "skills/forced-march has 5 levels, and 4 are sold")]
    [InlineData("accountTree.json", "\"Bld_Village_Capacity\" }", "\"Bld_Village_Capacity\", \"after\": [\"Bld_Defence_Village\"] }",
        "Nothing leads to Bld_Village_Capacity")]
    [InlineData("accountTree.json", "\"Chest_Gold\", \"after\"", "\"Chest_Speed\", \"after\"", "Chest_Speed does nothing")]
    [InlineData("heroes.json", "\"clientId\": 8", "\"clientId\": 9", "There is no 9, or another line is about it too")]
    [InlineData("shop.json", "\"rename\": { \"gems\"", "\"rename\": { \"souls\"",
        "\"souls\" is none of activityTokens, gems, gold, runes, spareParts")]
    [InlineData("worth.json", "\"emotions\": 125, ", "", "Nobody gets anything for \"emotions\"")]
    [InlineData("gifts.json", "{ \"gems\": 15 }", "{ \"border\": 77 }", "There is no such border")]
    [InlineData("heroLeagues.json", "\"honour\": 19", "\"honour\": 18", "Nobody can win things/rosette: name it where it is earned")]
    [InlineData("campaign.json", "{ \"border\": 19 }", "", "campaigns/valley has 8 chests, and something lies beside 7")]
    [InlineData("campaign.json", "\"gems\": 60", "\"gems\": 600", "A pack of gold is worth more for 600 gems")]
    [InlineData("offers.json", "\"heroLevels\": 5", "\"heroLevels\": 50", "No occasion brings this offer")]
    [InlineData("offers.json", "\"number\": 6", "\"number\": 66", "content/data/offers has no poster 66")]
    [InlineData("offers.json", "\"choices\": 2", "\"choices\": 2, \"together\": { \"gems\": 40 }",
        "All together would be one of the several things that people choose")]
    [InlineData("shop.json", "\"place\": \"Gems\"", "\"place\": \"Borders\"", "Nobody finds a pack among the Borders")]
    [InlineData("freeUses.json", "[9]", "[11]", "The game has no button for this")]
    [InlineData("merchant.json", "3002", "3003", "The market has no 3003 that the merchant could sell for less")]
    [InlineData("matches.json", "\"bannedHeroIds\": []", "\"bannedHeroIds\": [1, 2]", "New players have no hero for tournaments")]
    [InlineData("matches.json", "\"gold\": 10", "\"gold\": -10", "No amount is below 0")]
    public void NamesWhatWouldSpoilTheEconomy(string file, string right, string wrong, string error)
    {
        using var folder = new EconomyFolder();
        folder.Replace(file, right, wrong);
        Assert.Contains(error, new EconomyCheck(folder.path).errors.Select(found => found.message));
    }
}
