using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Tests the rewards for a player's league.</summary>
public sealed class LeagueTests
{
    private readonly PlayerSimulation simulation = new();

    [Fact]
    public void ALeagueStaysUntilTheSeasonEnds()
    {
        simulation.Change(person => person.heroes[0].eloRating = 240);
        simulation.Play();
        Assert.Equal(2, simulation.profile.leagueIndex);
        simulation.Play(won: false);
        Assert.Equal((244, 2), (simulation.profile.leagueRating, simulation.profile.leagueIndex));
        simulation.PassDays(28);
        Assert.Equal(0, simulation.profile.leagueIndex);
    }

    [Fact]
    public void BestLeagueOfTheSeasonIsShownToOtherPlayers()
    {
        simulation.Win(simulation.economy.start.Find(FeatureId.HeroLeagues)!.matches);
        simulation.Change(person => person.season.bestRating = simulation.economy.ratings.leagues[2]);
        var match = new HistoryListTO.HistoryItem
        {
            matchId = 1000, startBattleTime = simulation.now - 240_000, endBattleTime = simulation.now,
            players = [new() { userInfo = new() { userId = simulation.player.id }, heroClientId = 1 }],
        };
        simulation.Settle(match);
        var table = simulation.player.Call(Calls.Leagues.GetHeroLeague, new BattleDropRequestTO { heroId = 1 });
        Assert.Equal((2, 2), (match.players[0].userInfo!.leagueIndex, table.GetParticipant(simulation.player.id)!.leagueIndex));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(7)]
    public void ChestGoldMatchesTheAnnouncedRangeOfTheLeague(int league)
    {
        simulation.Change(person =>
        {
            person.heroes[0].eloRating = simulation.economy.ratings.leagues[league];
            person.chests = [.. Enumerable.Repeat(ChestKind.Trunk, 30)];
        });
        var configs = simulation.player.Call(Calls.Rewards.GetChests).chestConfigs!;
        var (told, first) = (Find(simulation.profile.leagueIndex), Find(0));
        var terms = simulation.player.Call(Calls.Leagues.GetAwards).items![league];
        Assert.Equal((simulation.economy.ratings.leagues[league], first.max + first.max * terms.chestGold / 100), (terms.rating, told.max));
        for (var i = 0; i < 30; i++)
            Assert.InRange(PlayerSimulation.Count(simulation.player.Call(Calls.Rewards.OpenCargo, new OpenCargoTO()).drop!, Currency.Gold), told.min,
                told.max);

        ChestsConfigTO.ChestConfigTO.ChestResourceConfig Find(int league)
            => Array.Find(configs, chest => chest.clientId == (int)ChestKind.Trunk && chest.league == league)!.gold!;
    }

    [Fact]
    public void ChestsContainTheAnnouncedShardsAndGlyphs()
    {
        simulation.Change(person => person.chests = [ChestKind.Trunk]);
        var told = simulation.player.Call(Calls.Rewards.GetChests).chestConfigs!.First(chest => chest.clientId == (int)ChestKind.Trunk);
        var slots = simulation.player.Call(Calls.Rewards.OpenCargo, new OpenCargoTO()).drop!.slots!;
        Assert.Equal(told.shards!.Select(range => range.max), Enumerable.Range(0, told.shards!.Length)
            .Select(rarity => slots.Where(slot => slot.artifactShard?.rarity == rarity).Sum(slot => slot.artifactShard!.count)));
        Assert.Equal((told.glyphs!.max, true), (slots.Sum(slot => slot.glyph?.count ?? 0), told.shards!.Any(range => range.max > 0)));
    }

    [Fact]
    public void ChestDescriptionListsCustomContent()
    {
        var economy = EconomyReader.Load();
        economy.chests.all[0].content = [new Gems { count = 1 }, new Artifacts { count = 1 }, new BoosterCards { count = 2 }];
        var told = new PlayerSimulation(economy: economy).player.Call(Calls.Rewards.GetChests).chestConfigs![0].others!;
        Assert.Equal([GiftType.Artifact, GiftType.Booster], told.Select(cargo => (GiftType)cargo.type));
    }
}
