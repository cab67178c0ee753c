using Server.Economy;
using Tools.FirstBattles;
using VL2.Database.Managers;

namespace Server.Tests.Economy;

public sealed class SingleHeroPlayerTests
{
    public SingleHeroPlayerTests() => DatabaseManager.LoadIfNeeded();

    /// <summary>Otherwise the player would meet the opponents of the very first match again and again.</summary>
    [Fact]
    public void EachMatchChangesRatingAndLevelForTheNext()
    {
        using var player = new SingleHeroPlayer(new() { battles = 8 }, PlayerAbility.all[0], seed: 1);
        var battles = player.Play().ToArray();
        var ratings = EconomyReader.Load().ratings;
        Assert.All(battles.Zip(battles.Skip(1)),
            pair => Assert.Equal(pair.First.rating + ratings.GetChange(pair.First.rating, pair.First.isWon), pair.Second.rating));
        Assert.True(battles[^1].own.level > battles[0].own.level);
        Assert.Single(battles.Select(battle => battle.own.clientId).Distinct());
    }
}
