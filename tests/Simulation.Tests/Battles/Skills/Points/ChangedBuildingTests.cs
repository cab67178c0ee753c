/*
 * Checks skills that change, raise, exchange or lock buildings, for a time or for good. The shared
 * helpers load a battle with the tested effects, cast the skill on a building and let it run out
 * with End. In that battle, building 0 is the caster's house of level 3 with 20 units, building 2
 * an enemy tower of level 2 with 10 units, and building 3 another house of the caster, of level 1.
 * Tests that need something else adjust the match before it is loaded, or the buildings
 * afterwards.
 */
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using static Simulation.Tests.Battles.Skills.TestBuildingSkill;
using static VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Tests skills that temporarily change a building's type or level.</summary>
public class ChangedBuildingTests
{
    /// <summary>The skill is on a house of level 3 that belongs to the caster.</summary>
    [Theory]
    [InlineData(-1, -1, 0, 3, 3)]
    [InlineData(-1, 2, 0, 2, 3)]
    [InlineData(1, -1, 0, 1, 3)]
    [InlineData(4, -1, 1, 4, 4)]
    public void PointsCastBuildingTurnsHouseIntoTowerTemporarily(int target, int max, float chance, int towerLevel, int levelAfterwards)
    {
        var battle = Load(new PointsCastBuilding
        {
            castType = Tower, targetCastLevel = target, maxCastLevel = max, chanceToSaveLevelAfterDecast = chance,
        });
        // A target or maximum of -1 sets no level: the tower then takes over level 3, or 2 if that
        // is the maximum. A target of 4 gives a tower of level 4, and with a chance of 1 the house
        // keeps that level afterwards.
        var point = Cast(battle, 0);
        Assert.Equal((Tower, towerLevel), (point.type, point.level));
        // While the change lasts, the building can't be converted into something else.
        Assert.False(point.upgradeRules.CanUpgradeTo(point.owner.buildings.GetBuildingInfo(Smithy, 1)));
        End(battle);
        Assert.Equal((House, levelAfterwards), (point.type, point.level));
    }

    [Fact]
    public void CapturedChangedBuildingRevertsToOriginalType()
    {
        var battle = Load(new PointsCastBuilding { castType = Tower });
        var point = Cast(battle, 0);
        // The new owner gets the house of level 3 and not the tower, and the effect ends early
        // instead of waiting for its duration.
        battle.Take(0, 1);
        Assert.Equal((House, 3, 1), (point.type, point.level, point.owner.index));
        Assert.Empty(battle.skills.FindEffects<PointsCastBuilding.Modificator>());
    }

    /// <summary>The construction continues afterwards, and a level that the building has gained meanwhile stays.</summary>
    [Fact]
    public void WorkOnAChangedBuildingGoesOnAfterwards()
    {
        var battle = Load(new PointsCastBuilding { castType = Tower });
        var point = battle.gameplay.points[0];
        Assert.True(point.upgrade.UpgradeTo(point.owner.buildings.GetBuildingInfo(Smithy, 1), point.owner));
        Cast(battle, 0);
        // The work is suspended while the building is a tower, so this progress must be the same 5
        // seconds later.
        var progress = point.upgradeData.upgradingProgress;
        TestMarch.Advance(battle, 5);
        Assert.Equal((Tower, progress), (point.type, point.upgradeData.upgradingProgress));
        End(battle);
        Assert.Equal(Smithy, point.type);

        point = Cast(battle, 3);
        // The level rises from 1 to 3 while the building is a tower. The change itself raised
        // nothing, so going back must not reset the level to 1.
        point.baseModule.SetLevel(3);
        End(battle);
        Assert.Equal((House, 3), (point.type, point.level));
    }

    /// <summary>The skill affects both houses, but one of them is a forge already.</summary>
    [Fact]
    public void BuildersWaitOnlyAtChangedBuildings()
    {
        var match = new TestMatch
        {
            skills = [TestSkill.Card(BuildingsOf(PlayersModule.PlayersFilter.Me), Duration,
            new PointsCastBuilding { castType = Smithy })]
        };
        var battle = match.Add(0, 0, 1, 50).Add(0, 300, 1, 50, Smithy).Add(600, 0, 2, 10).Load();
        var (house, forge) = (Cast(battle, 0), battle.gameplay.points[1]);
        // The forge had the target type before the cast, so nothing changes there and its builders
        // needn't wait.
        Assert.Equal((Smithy, true, false), (house.type, house.isHoldingBuilders, forge.isHoldingBuilders));
    }

    /// <summary>The building is a tower of level 3 for 10 seconds, and after 3 seconds another skill changes it again for as long.</summary>
    [Theory]
    [InlineData(Tower, -1)]
    [InlineData(Smithy, -1)]
    [InlineData(Smithy, 4)]
    public void ABuildingThatHasChangedTwiceIsInTheEndWhatItWas(PointInfo.Type second, int level)
    {
        // The second card may repeat the type, choose another one or raise the level to 4. None of
        // this may be mistaken for the original state.
        var battle = Load(match => match.skills = [match.skills[0], Card(new PointsCastBuilding { castType = second, targetCastLevel = level })],
            new PointsCastBuilding { castType = Tower });
        var point = Cast(battle, 0);
        TestMarch.Advance(battle, 3);
        TestSkill.Cast(point.owner, point.position, slot: 1);
        // 3 + 8 = 11 seconds after the first cast its effect is over, while the second lasts until
        // 13. The end of the first must not turn the building back yet.
        TestMarch.Advance(battle, 8);
        Assert.Equal(second, point.type);
        End(battle);
        Assert.Equal((House, 3), (point.type, point.level));
    }

    [Fact]
    public void APlayerWhoseLastHouseIsATowerGoesOn()
    {
        var battle = Load(match => match.race.buildings!.First(building => building.parameters!.type == House).parameters!.increaseTime = 1,
            new PointsCastBuilding { castType = Tower, targetCastLevel = 1 });
        // The other house goes to the enemy, which leaves the player only the one that is about to
        // become a tower.
        battle.Take(3, 1);
        battle.Take(0, 0);
        var point = Cast(battle, 0);
        // Without units and without a visible house the player could count as beaten, but the
        // house under the tower still keeps him in the match.
        point.garrison.value = 0;
        battle.Run(2);
        Assert.False(point.owner.values.dead);
    }

    /// <summary>
    /// Starting from level 3, the result is kept between 1 and 4: 3 + 5 gives 4 and not 8, and 3 -
    /// 5 gives 1 and not -2.
    /// </summary>
    [Theory]
    [InlineData(1, 4)]
    [InlineData(5, 4)]
    [InlineData(-1, 2)]
    [InlineData(-5, 1)]
    public void ABuildingWinsOrLosesLevels(int change, int level)
        => Assert.Equal(level, Cast(Load(new PointsIncreaseLevel { upgradeValue = change }), 0).level);

    [Fact]
    public void PointsUpgradeRaisesFirstPossibleBuildingForFree()
    {
        var battle = Load(new PointsUpgrade
        {
            executeFilterEnabled = true, ignoreSkillFilter = true, executeFilter = BuildingsOf(PlayersModule.PlayersFilter.Me),
        });
        var (highest, other) = (battle.gameplay.points[0], battle.gameplay.points[3]);
        highest.baseModule.SetLevel(4);
        // The cast is aimed at building 0, which can't rise above level 4. The effect's own filter
        // therefore has to find building 3.
        Cast(battle, 0);
        battle.Run(40);
        // The garrison still has its 20 units, so the construction took none of them.
        Assert.Equal((4, 2, 20f), (highest.level, other.level, other.garrison.value));
        other.baseModule.SetLevel(4);
        battle.Run(200); // until the cooldown is over
        Cast(battle, 0);
        Assert.Equal(50, other.owner.energy.skillEnergy, 1f); // there is nothing to build, so the energy isn't spent
    }

    [Fact]
    public void OtherEffectsApplyEvenIfNothingCanBeUpgraded()
    {
        var battle = Load(new PointsUpgrade(), new PointsSuppressDefense { supressDefenseCoefficient = 0.5f });
        battle.gameplay.points[0].baseModule.SetLevel(4);
        var point = Cast(battle, 0);
        battle.Run(2);
        // The energy falls from 50 to 40, because the second effect has worked. If an impossible
        // upgrade were the only effect, the cast would cost nothing.
        Assert.Equal((0.5f, 40f), (point.defence.values.suppressDefenseCoefficient, MathF.Round(point.owner.energy.skillEnergy)));
    }

    /// <summary>
    /// The cheap construction is available once. When it is done, the nearest other house may gain a level. This must also work after a rollback.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0, 1)]
    [InlineData(0.5f, 1, 2)]
    [InlineData(2, 1, 2)]
    public void PointsFastConvertChangesCostAndDuration(float duration, float chance, int nearestLevel)
    {
        var battle = Load(new PointsFastConvert { modifyBuildingCost = 3, modifyBuildingDuration = duration, chanceToUpgrade = chance });
        var (point, owner) = (Cast(battle, 0), battle.players.players[0]);
        Assert.True(point.upgrade.UpgradeTo(owner.buildings.GetBuildingInfo(House, 4), owner));
        // The price is 3 units instead of the usual one, so 20 - 3 = 17 remain. With a duration
        // below 1 the house has level 4 at once, with 2 it still needs time.
        Assert.Equal((17f, duration < 1), (point.garrison.value, point.level == 4));
        // 70 ticks are about 2.3 seconds, enough for the construction that takes 2.
        TestSkill.AssertRepeatable(battle, 70);
        Assert.Equal((4, nearestLevel), (point.level, battle.gameplay.points[3].level));
        // The discount is used up: a tower has its usual price of 5 again, not 3.
        Assert.Equal(5, owner.buildings.GetBuildingInfo(Tower, 1)!.GetBuildingCost(point));
    }

    /// <summary>A construction that has already begun is finished first.</summary>
    [Fact]
    public void PointsFastConvertAppliesToNextUpgradeOnly()
    {
        var battle = Load(new PointsFastConvert { modifyBuildingDuration = 0, chanceToUpgrade = 1 });
        var (point, owner, nearest) = (battle.gameplay.points[0], battle.players.players[0], battle.gameplay.points[3]);
        // This costs the whole garrison of 20, since the effect isn't there yet.
        point.upgrade.UpgradeTo(owner.buildings.GetBuildingInfo(House, 4), owner);
        Cast(battle, 0);
        TestMarch.Advance(battle, 2);
        // The old construction is complete, but it hasn't used the effect, so the nearest house is
        // still at level 1.
        Assert.Equal((4, 1, 0f), (point.level, nearest.level, point.garrison.value));
        // The garrison is empty and a tower normally costs 5, so this works only because the
        // effect is still waiting.
        Assert.True(point.upgrade.UpgradeTo(owner.buildings.GetBuildingInfo(Tower, 1), owner));
        Assert.Equal((Tower, 2), (point.type, nearest.level));
        Assert.Empty(battle.skills.FindEffects<PointsFastConvert.Modificator>());
    }

    /// <summary>The garrisons change places with the buildings, and both walls are stronger for a while.</summary>
    [Fact]
    public void PointsSwapExchangesTwoBuildings()
    {
        var battle = Load(new PointsSwap
        {
            exchangeOwner = PlayersModule.PlayersFilter.Enemies,
            exchangeType = Tower,
            pointDefenceCoefficients = [new() { defenceMod = TestSkill.Times(2) }],
        });
        var (own, other) = (Cast(battle, 0), battle.gameplay.points[2]);
        // The owner changes along with type, level and garrison: each place now holds all that the
        // other one had.
        Assert.Equal((Tower, 2, 1, 10f), (own.type, own.level, own.owner.index, own.garrison.value));
        Assert.Equal((House, 3, 0, 20f), (other.type, other.level, other.owner.index, other.garrison.value));
        TestMarch.Advance(battle, 1);
        Assert.Equal((2f, 2f), (own.defence.values.personalDefenceValue, other.defence.values.personalDefenceValue));
        // A capture ends the bonus of the captured building only; its partner stays twice as
        // strong until the effect is over.
        battle.Take(0, 0);
        Assert.Equal((1f, 2f), (own.defence.values.personalDefenceValue, other.defence.values.personalDefenceValue));
        End(battle);
        Assert.Equal(1, other.defence.values.personalDefenceValue);
    }

    [Fact]
    public void PointsSwapWithoutPartnerCostsNoEnergy()
    {
        // The enemy has no smithy, so there is nothing to exchange.
        var battle = Load(new PointsSwap { exchangeOwner = PlayersModule.PlayersFilter.Enemies, exchangeType = Smithy });
        Cast(battle, 0);
        Assert.Equal(50, battle.players.players[0].energy.skillEnergy, 1f);
    }

    /// <summary>A cauldron falls on a tower, which then nobody can enter or leave.</summary>
    [Fact]
    public void LockedBuildingIsNeutralAndUnreachable()
    {
        var battle = Load(new PointsDeadLock { conversionDelay = 2, unitsReverseFilter = new SkillUnitsFilter() });
        var (own, tower) = (battle.gameplay.points[0], battle.gameplay.points[2]);
        // These 10 units are on their way when the tower is locked. They must neither arrive nor
        // get lost.
        var group = own.garrison.Go(tower, 10)!;
        Cast(battle, 2);
        // After 1.8 of the 2 seconds of delay nothing has happened yet; one second later the tower
        // is a neutral house of level 1.
        TestMarch.Advance(battle, 1.8f);
        Assert.Equal((1, Tower), (tower.owner.index, tower.type));
        TestMarch.Advance(battle, 1);
        Assert.Equal((battle.players.neutral, House, 1), (tower.owner, tower.type, tower.level));
        Assert.Equal(0, group.values.count);
        Assert.False(tower.canSend);
        Assert.Null(own.garrison.Go(tower, 1));
        // Skills that select buildings don't find it either, even at its own position.
        Assert.DoesNotContain(tower, new SkillPointsFilter().GetObjects(new(own.owner, null, tower.position))!);
        // 100 attackers would easily beat the 10 defenders, but the locked building loses neither
        // units nor owner.
        Attack(tower, 0, 100);
        Assert.Equal((battle.players.neutral, 10f), (tower.owner, tower.garrison.value));
        End(battle);
        // The 10 units that stayed and the 10 that turned round make 20 again.
        Assert.Equal(20, own.garrison.value);
        Assert.NotNull(own.garrison.Go(tower, 1));
    }
}
