using VL2.Gameplay.Host;
using VL2.Managers;

namespace Maps.Tests;

public class BeatenPlayersTests
{
    /// <summary>Bots of all levels give up, even though the garrison of their last village could hold out for minutes.</summary>
    [Theory]
    [InlineData("maps/two-fords", AIComplexity.Easy)]
    [InlineData("maps/two-fords", AIComplexity.Normal)]
    [InlineData("maps/two-fords", AIComplexity.Hard)]
    [InlineData("maps/two-fords", AIComplexity.Expert)]
    [InlineData("maps/tower-isles", AIComplexity.Hard)]
    [InlineData("maps/valley/giants-step", AIComplexity.Normal)]
    [InlineData("maps/valley/giants-step", AIComplexity.Expert)]
    public void BeatenBotsSurrenderWithinTenSeconds(string map, AIComplexity complexity)
    {
        var clock = new ManualClock();
        var battle = MapMatch.Create(map, new()
        {
            clock = clock,
            createModule = (slot, battle) => slot == ModuleSlot.AI ? new VL2.Gameplay.Modules.AI.Module(battle) : null,
        }, isMultiplayer: false, complexity: complexity);
        battle.Load();
        battle.Start();
        var players = battle.players.players;
        foreach (var point in battle.gameplay.points)
            if (Array.IndexOf(players, point.owner) <= 0) point.SetOwner(players[0]);
        foreach (var point in battle.gameplay.points) point.garrison.value = point.owner == players[0] ? 40 : 9;
        while (battle.time.GetBattleTime() < 10)
        {
            clock.now += VL2.Gameplay.Modules.Network.Module.ONE_TICK_TIME_MS;
            battle.clock.UpdateTick();
        }
        Assert.All(players[1..], player => Assert.True(player.values.dead));
        Assert.True(players[0].values.winner);
    }
}
