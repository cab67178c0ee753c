using KX;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.SkillVariants;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Tests how talents grow during a match, and what they do then.</summary>
public class GrowingTalentTests
{
    /// <summary>Each of the eight attackers dies and kills one defender.</summary>
    [Fact]
    public void FightCountsKillsForBothSides()
    {
        var battle = Create();
        Send(battle, 8);
        Advance(battle, 15);
        var (attacker, defender) = (battle.players.players[0], battle.players.players[1]);
        Assert.Equal((attacker.stats.Get(PlayerStatistic.Key.UnitsKilledByPlayerAttack), 8f), (attacker.values.kills, defender.values.kills));
        Assert.InRange(attacker.values.kills, 4, 12);
    }

    /// <summary>Deaths don't count for the army's own player, nor for a player who kills their own units.</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(0, 0)]
    public void UnitsKilledOnRouteCountOnlyForEnemyKiller(int killer, int kills)
    {
        var battle = Create();
        var group = Send(battle, 2);
        Advance(battle, 1);
        Assert.True(Units(group)[0].KillBySkill(battle.players.players[killer], new UnitsKill()));
        Assert.Equal((0, kills), (battle.players.players[0].values.kills, battle.players.players[1].values.kills));
    }

    /// <summary>After this effect the talent is ready again at once, as at the start.</summary>
    [Fact]
    public void TalentVariantAddsEffectsAndCanResetTalent()
    {
        var me = new SkillPlayersFilter { playerFilter = PlayersModule.PlayersFilter.Me };
        var usual = TestSkill.Card(me, 1, new PlayersIncreaseMorale { increaseLevel = 1 });
        var grown = new SlotSkillInfo
        {
            skillDescription = new(),
            mods = [new SkillNews { effects = [new PlayersCooldownChange { cooldown = new() { sign = Sign.Set } },
                new PlayersOwnerResetSkillStat()] }],
        };
        var talent = new HeroTalentSkillHeader
        {
            clientId = 3,
            levels = [new() { level = 1, skill = usual }],
            variants = [new() { filter = new UnitKills { minUnitKills = 5 }, skill = grown }],
        };
        talent.OnRead();
        var setup = new TestMatch { skills = [usual] }.Add(0, 0, 1, 5).Add(300, 0, 2, 20).CreateSetup();
        setup.findHero(1, 1)!.talentSkills = [new() { skill = talent }];
        foreach (var player in setup.matchingResult.connectedPlayers) player.user.hero.talent = new(3, 1);
        var battle = new Battle(setup);
        battle.Load();
        battle.Start();
        var caster = battle.players.players[0];
        caster.values.kills = 5;
        Assert.Equal([typeof(PlayersCooldownChange), typeof(PlayersOwnerResetSkillStat), typeof(PlayersIncreaseMorale)],
            battle.skills.FindItemBySlotIndex(caster, 4)!.skillData.items[0].modificators.Select(effect => effect.GetType()));
        TestSkill.Cast(caster, Vector2.zero, slot: 4);
        battle.Run(2);
        Assert.Equal(1, caster.values.morale.currentMoraleIndex);
        var now = battle.skills.FindItemBySlotIndex(caster, 4)!;
        Assert.Equal((usual, 0f), (now.skillInfo, float.Max(now.cooldown, 0)));
    }
}
