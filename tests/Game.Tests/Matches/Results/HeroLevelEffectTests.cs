using VL2.Campaign;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Summary;
using VL2.Managers;
using VL2.Matches;
using VL2.Profiles;
using static VL2.Gameplay.PlayerStatistic;

namespace Game.Tests.Matches.Results;

public class HeroLevelEffectTests
{
    private const int Beaten = 1000, Neutral = 300;

    /// <summary>The number on the end window has to agree with what the same soldiers achieve in a real battle with a hero of level 1.</summary>
    [Theory]
    [InlineData(1, 5)]
    [InlineData(3, 1)]
    [InlineData(4, 5)]
    [InlineData(7, 5)]
    public void TheEndWindowCountsTheEnemiesBeatenBecauseOfTheHeroLevel(int level, int enemyLevel)
    {
        DatabaseManager.LoadIfNeeded();
        var battle = Begin(level, enemyLevel);
        ref var stats = ref battle.players.firstLocalPlayer!.stats;
        stats.Set(Key.UnitsKilledByPlayerAttack, Beaten + Neutral);
        stats.Set(Key.NeutralUnitsKilled, Neutral);
        var counted = HeroLevelEffect.CountEnemies(
            LocalMatchSummary.Describe(battle, new(battle)), DatabaseManager.GetFilteredFirst<HeroesGameplayParameters>()!);
        var expected = Beaten * (1 - CountKillsPerAttacker(Begin(level: 1, enemyLevel)) / CountKillsPerAttacker(battle));
        Assert.InRange(counted, expected - 1, expected + 1);
        Assert.Equal(level > 1, counted > 0);
    }

    private static Battle Begin(int level, int enemyLevel)
    {
        var setup = new CampaignBattle(CampaignManager.GetCampaignMapInfoGroups().First(), 3, AIComplexity.Normal).Prepare(HeroesManager.GetInfo(1)!);
        foreach (var player in setup.matchingResult.connectedPlayers) player.user.hero.level = player.isBot ? enemyLevel : level;
        var battle = new Battle(setup);
        battle.Load();
        battle.Start();
        return battle;
    }

    private static float CountKillsPerAttacker(Battle battle)
    {
        var player = battle.players.firstLocalPlayer!;
        var target = battle.gameplay.points.First(point => !point.owner.info.isNeutral && point.owner != player);
        return player.strength.GetAttackOn(target) / target.defence.GetFullDefenseCoefficient();
    }
}
