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
    [InlineData("shop.json", "{ \"gold\": 800 }", "{ \"gold\": 700 }",
        "A more expensive pack must give at least as much for each gem or piece of gold: 23.33 comes after 25")]
    [InlineData("shop.json", "\"dailyQuests\": 1", "\"dailyQuests\": 9",
        "Costs as much as 1120 gold, and brings 1362 to those who hardly play, 2529 to those who play most")]
    [InlineData("shop.json", "{ \"gems\": 40 }, \"days\": 7", "{ \"gems\": 40 }, \"days\": 0", "\"days\" can't be empty or 0")]
    [InlineData("quests.json", "{ \"wins\": 5, \"reward\": { \"gold\": 50", "{ \"wins\": 5, \"reward\": { \"dailyTokens\": 50",
        "This reward needs something other than pass points and daily tokens")]
    [InlineData("gear.json", "\"spareParts\": 30,", "\"spareParts\": 40,",
        "A merged piece can't be worth more spare parts than the pieces that it was made of")]
    [InlineData("gear.json", "\"percent\": [5, 9, 14]", "\"percent\": [5, 9]", "The forge lacks a percentage for RARE artifacts")]
    [InlineData("events/fair.json", "\"percent\": 24", "\"percent\": 25", "The chances add up to 101%")]
    [InlineData("events/open-stage.json", "\"graph\":", "\"chest\": { \"victories\": 3, \"reward\": { \"gold\": 4 } }, \"graph\":",
        "Players only see a chest beside a \"road\"")]
    [InlineData("ratings.json", "\"rating\": 100,", "\"rating\": 101,", "The road needs a step at 100, where a league begins")]
    [InlineData("heroes.json", "\"sharedPercent\": 5", "\"sharedPercent\": 50",
        "Against other players levels can give an advantage of 28%, and 2% are allowed")]
    [InlineData("heroes.json", "\"tree\": [1, 1, 2]", "\"tree\": [1, 2, 2]",
        "heroes/marshal needs 60 points for the whole tree, and players get only 49")]
    [InlineData("cards.json", "{ \"copies\": 300, \"gold\": 1200, \"runes\": 40 }", "", "skills/forced-march has 5 levels, and 4 are for sale")]
    [InlineData("accountTree.json", "\"Bld_Village_Capacity\" }", "\"Bld_Village_Capacity\", \"after\": [\"Bld_Defence_Village\"] }",
        "Bld_Village_Capacity can't be reached in the tree")]
    [InlineData("accountTree.json", "\"Chest_Gold\", \"after\"", "\"Chest_Speed\", \"after\"", "Chest_Speed has no effect")]
    [InlineData("heroes.json", "\"clientId\": 8", "\"clientId\": 9", "There is no 9, or there are two lines for it")]
    [InlineData("shop.json", "\"rename\": { \"gems\"", "\"rename\": { \"souls\"",
        "\"souls\" is none of activityTokens, gems, gold, runes, spareParts")]
    [InlineData("worth.json", "\"emotions\": 125, ", "", "Players who get \"emotions\" a second time receive nothing")]
    [InlineData("gifts.json", "{ \"gems\": 15 }", "{ \"border\": 77 }", "There is no such border")]
    [InlineData("heroLeagues.json", "\"honour\": 19", "\"honour\": 18", "Players can't win things/rosette: add it to a reward")]
    [InlineData("campaign.json", "{ \"border\": 19 }", "", "campaigns/valley has 8 chests, but the treasure rewards only 7")]
    [InlineData("campaign.json", "\"gems\": 60", "\"gems\": 600", "The treasure is worth less than a pack of gold for the same price (600 gems)")]
    [InlineData("offers.json", "\"heroLevels\": 5", "\"heroLevels\": 50", "Players never get this offer")]
    [InlineData("offers.json", "\"number\": 6", "\"number\": 66", "content/data/offers has no poster 66")]
    [InlineData("offers.json", "\"choices\": 2", "\"choices\": 2, \"together\": { \"gems\": 40 }",
        "An offer with several \"choices\" can't also sell all things \"together\"")]
    [InlineData("shop.json", "\"place\": \"Gems\"", "\"place\": \"Borders\"", "The game doesn't show packs in the section Borders of the market")]
    [InlineData("freeUses.json", "[9]", "[11]", "The game has no button for this")]
    [InlineData("merchant.json", "3002", "3003", "The market has no 3003 that the merchant could sell for less")]
    [InlineData("matches.json", "\"bannedHeroIds\": []", "\"bannedHeroIds\": [1, 2]", "New players have no hero for tournaments")]
    [InlineData("matches.json", "\"gold\": 10", "\"gold\": -10", "Amounts can't be negative")]
    public void InvalidEconomyIsReportedWithAReason(string file, string right, string wrong, string error)
    {
        using var folder = new EconomyFolder();
        folder.Replace(file, right, wrong);
        Assert.Contains(error, new EconomyCheck(folder.path).errors.Select(found => found.message));
    }
}
