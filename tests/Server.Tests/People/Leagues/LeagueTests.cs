using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Tests the rewards for a player's league.</summary>
public sealed class LeagueTests
{
    private readonly Life life = new();

    [Fact]
    public void ALeagueStaysUntilTheSeasonEnds()
    {
        life.Change(person => person.heroes[0].eloRating = 240);
        life.Play();
        Assert.Equal(2, life.profile.leagueIndex);
        life.Play(won: false);
        Assert.Equal((244, 2), (life.profile.leagueRating, life.profile.leagueIndex));
        life.PassDays(28);
        Assert.Equal(0, life.profile.leagueIndex);
    }

    [Fact]
    public void OthersSeeTheLeagueThatStaysToo()
    {
        life.Win(life.economy.start.Find(FeatureId.HeroLeagues)!.matches);
        life.Change(person => person.season.bestRating = life.economy.ratings.leagues[2]);
        var match = new HistoryListTO.HistoryItem
        {
            matchId = 1000, startBattleTime = life.now - 240_000, endBattleTime = life.now,
            players = [new() { userInfo = new() { userId = life.player.id }, heroClientId = 1 }],
        };
        life.Settle(match);
        var table = life.player.Call(Calls.Leagues.GetHeroLeague, new BattleDropRequestTO { heroId = 1 });
        Assert.Equal((2, 2), (match.players[0].userInfo!.leagueIndex, table.GetParticipant(life.player.id)!.leagueIndex));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(7)]
    public void ChestsHoldAsMuchGoldAsIsSaidOfThemInTheLeague(int league)
    {
        life.Change(person =>
        {
            person.heroes[0].eloRating = life.economy.ratings.leagues[league];
            person.chests = [.. Enumerable.Repeat(ChestKind.Trunk, 30)];
        });
        var configs = life.player.Call(Calls.Rewards.GetChests).chestConfigs!;
        var (told, first) = (Find(life.profile.leagueIndex), Find(0));
        var terms = life.player.Call(Calls.Leagues.GetAwards).items![league];
        Assert.Equal((life.economy.ratings.leagues[league], first.max + first.max * terms.chestGold / 100), (terms.rating, told.max));
        for (var i = 0; i < 30; i++)
            Assert.InRange(Life.Count(life.player.Call(Calls.Rewards.OpenCargo, new IdTO()).drop!, Currency.Gold), told.min, told.max);

        ChestsConfigTO.ChestConfigTO.ChestResourceConfig Find(int league)
            => Array.Find(configs, chest => chest.clientId == (int)ChestKind.Trunk && chest.league == league)!.gold!;
    }

    [Fact]
    public void ChestsHoldTheShardsAndGlyphsThatAreToldOfThem()
    {
        life.Change(person => person.chests = [ChestKind.Trunk]);
        var told = life.player.Call(Calls.Rewards.GetChests).chestConfigs!.First(chest => chest.clientId == (int)ChestKind.Trunk);
        var slots = life.player.Call(Calls.Rewards.OpenCargo, new IdTO()).drop!.slots!;
        Assert.Equal(told.shards!.Select(range => range.max), Enumerable.Range(0, told.shards!.Length)
            .Select(rarity => slots.Where(slot => slot.artifactShard?.rarity == rarity).Sum(slot => slot.artifactShard!.count)));
        Assert.Equal((told.glyphs!.max, true), (slots.Sum(slot => slot.glyph?.count ?? 0), told.shards!.Any(range => range.max > 0)));
    }

    [Fact]
    public void ChestsTellOfWhateverAnOwnerPutsThere()
    {
        var economy = EconomyReader.Load();
        economy.chests.all[0].content = [new Gems { count = 1 }, new Artifacts { count = 1 }, new BoosterCards { count = 2 }];
        var told = new Life(economy: economy).player.Call(Calls.Rewards.GetChests).chestConfigs![0].others!;
        Assert.Equal([GiftType.Artifact, GiftType.Booster], told.Select(cargo => (GiftType)cargo.type));
    }
}
