using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Host;

namespace Maps.Tests;

public class OwnTreeTests
{
    /// <summary>Five minutes, in which bots do most of the things that are possible in a battle.</summary>
    private const int Looks = 600, TicksPerLook = 15;

    /// <summary>
    /// When bots are told to turn villages into towers, and get as much energy as possible. They seldom do the one, and never the other by
    /// themselves.
    /// </summary>
    private const int LookOfOrders = 550;

    /// <summary>Players pay for each skill of their skill tree, so each must change their battles, except the one that is about chests.</summary>
    [Fact]
    public void EverySkillOfTheTreeChangesBattles()
    {
        var usual = Play(null).ToArray();
        var skills = DatabaseManager.GetFiltered<PassiveSkillInfo>(_ => true).Select(record => record.skill);
        Assert.Equal([PassiveSkill.Chest_Gold], skills.Where(skill => usual.SequenceEqual(Play(skill))));
    }

    /// <returns>The state at regular intervals: buildings, armies and energy.</returns>
    private static IEnumerable<(ulong, float)> Play(PassiveSkill? learned)
    {
        var clock = new ManualClock();
        var host = new BattleServices
        {
            clock = clock, createModule = (slot, battle) => slot == ModuleSlot.AI ? new VL2.Gameplay.Modules.AI.Module(battle) : null,
        };
        var battle = MapMatch.Create("maps/two-fords", host, isMultiplayer: false, areEqual: true);
        foreach (var player in battle.setup.matchingResult.connectedPlayers)
            player.user.battlePassiveSkills = [.. Enum.GetValues<PassiveSkill>().Select(skill => skill == learned ? int.MaxValue : 0)];
        battle.Load();
        battle.Start();
        var players = battle.players.players;
        for (var look = 0; look < Looks; look++)
        {
            for (var i = 0; i < TicksPerLook; i++)
            {
                clock.now += VL2.Gameplay.Modules.Network.Module.ONE_TICK_TIME_MS;
                battle.clock.UpdateTick();
            }
            yield return (battle.currentState.units.AddTo(battle.currentState.points.AddTo(0)), players.Sum(player => player.energy.skillEnergy));
            if (look != LookOfOrders) continue;
            foreach (var player in players)
            {
                player.SetEnergyLevel(int.MaxValue);
                player.UpgradeBuildings(battle.gameplay.points.FindAll(point => point.owner == player), VL2.Database.Input.Action.ConvertToTower);
            }
        }
    }
}
