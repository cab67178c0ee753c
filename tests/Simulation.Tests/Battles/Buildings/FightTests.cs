/*
 * Checks what happens when units enter a building: who wins, what each side loses, and what a
 * capture changes. Most tests get a battle and the second player's building from Load, call Enter
 * with a count and often a strength, then read the building, the players' statistics or the
 * effects. Enter settles the fight at once, so ticks are run only where time matters. Buildings
 * are added with owners numbered from 1, while players are indexed from 0, so owner 2 is
 * players[1]. Listener writes down the notifications an effect receives, in order.
 */
using Simulation.Tests.Battles.Skills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using static VL2.Gameplay.PlayerStatistic;

namespace Simulation.Tests.Battles;

public class FightTests
{
    /// <summary>
    /// xUnit creates a new instance for each case, so changes made to this match do not leak into
    /// another test.
    /// </summary>
    private readonly TestMatch match = new();

    /// <summary>
    /// Defenders left are defenders - attackers * strength / walls: 10 - 4 * 1 / 2 = 8. If the
    /// attackers win, they keep attackers - defenders * walls / strength: 2 - 3 * 1 / 2 = 0.5. A
    /// tie, 3 against 3, leaves an empty building with its old owner, and strength 0 kills nobody.
    /// </summary>
    [Theory]
    [InlineData(10, 4, 1, 1, 6, false)]
    [InlineData(3, 3, 1, 1, 0, false)]
    [InlineData(3, 5, 1, 1, 2, true)]
    [InlineData(3, 2, 2, 1, 0.5f, true)]
    [InlineData(10, 4, 1, 2, 8, false)]
    [InlineData(3, 7, 1, 2, 1, true)]
    [InlineData(10, 4, 0, 1, 10, false)]
    public void AttackStrengthAndShieldDecideFight(int defenders, int attackers, float strength, float walls, float left, bool isCaught)
    {
        match.ChangeBuildings(building => building.shieldCoefficient = walls);
        var (battle, point) = Load(defenders);
        point.Enter(battle.players.players[0], attackers, strength);
        Assert.Equal((left, isCaught ? 0 : 1), (point.garrison.value, point.owner.index));
    }

    [Fact]
    public void EffectsChangeTheDefenceOrSuppressIt()
    {
        var (_, point) = Load(10);
        // A ref local is needed so that the assignments reach the building's own values.
        ref var values = ref point.defence.values;
        (values.personalDefenceValue, values.flyingTowerDefenseCoefficient) = (2, 1.5f);
        // The two coefficients multiply, 2 * 1.5 = 3, and morale 250 raises that to 9.
        Assert.Equal((3, 9), (point.defence.GetFullDefenseCoefficient(), point.defence.GetFullDefenseCoefficientForMorale(250)));
        // Suppression removes a share of what exceeds 1: half of the 2 above 1 goes, so 3 becomes
        // 2. With 7 the result stops at 1 instead of dropping below it.
        values.suppressDefenseCoefficient = 0.5f;
        Assert.Equal(2, point.defence.GetFullDefenseCoefficient());
        values.suppressDefenseCoefficient = 7;
        Assert.Equal(1, point.defence.GetFullDefenseCoefficient());
    }

    [Fact]
    public void BothSidesCountWhatTheyKillAndLose()
    {
        var (battle, point) = Load(10);
        var (attacker, defender) = (battle.players.players[0], battle.players.players[1]);
        // Three attackers of strength 2 die and take 6 of the 10 defenders with them, so 4 remain
        // for the second attack.
        point.Enter(attacker, 3, 2);
        Assert.Equal([3, 6, 1, 0], Count(attacker, Key.UnitsDeadByAttack, Key.UnitsKilledByPlayerAttack, Key.AttackCount, Key.AttackSuccessCount));
        Assert.Equal([6, 3, 1, 0], Count(defender, Key.UnitsDeadByDefense, Key.UnitsKilledByPlayerDefense, Key.DefenseCount, Key.DefenseFailCount));
        Assert.Equal((0, 3), (attacker.values.morale.moralePoints, defender.values.morale.moralePoints));

        battle.Run(40);
        Assert.Equal([1, 1], [.. Count(attacker, Key.AttackFailCount), .. Count(defender, Key.DefenseSuccessCount)]);

        // Ten attackers of strength 2 easily beat the 4 left. AttackCount goes on to 2, while the
        // success and capture counters start at 1.
        point.Enter(attacker, 10, 2);
        Assert.Equal([2, 1, 1, 1], Count(attacker, Key.AttackCount, Key.AttackSuccessCount, Key.PointsCatched, Key.PointsCatchedHouse));
        Assert.Equal([1, 1], Count(defender, Key.DefenseFailCount, Key.PointsLost));
    }

    [Fact]
    public void ABuildingLosesALevelUnlessItHasJustFallen()
    {
        var (battle, point) = Load(1, level: 4);
        var (first, second) = (battle.players.players[0], battle.players.players[1]);
        battle.Run(100);
        point.Enter(first, 10);
        Assert.Equal(3, point.level);
        // No tick passes between the two captures, so the second one costs no level. After 100
        // more ticks a capture lowers the level again, from 3 to 2.
        point.Enter(second, 20);
        Assert.Equal((1, 3), (point.owner.index, point.level));
        battle.Run(100);
        point.Enter(first, 30);
        Assert.Equal((0, 2), (point.owner.index, point.level));
    }

    [Fact]
    public void CaptureEndsUpgradeAndFreezeButNoOtherEffect()
    {
        var (battle, point) = Load(20);
        var defender = point.owner;
        // The conversion takes 5 of the 20 units, so the 20 attackers meet 15 and win.
        Assert.True(point.upgrade.UpgradeTo(defender.buildings.GetBuildingInfo(PointInfo.Type.Smithy, 1), defender));
        point.shutdown.DisableByModificator();
        point.shutdown.FreezeByModificator(100);
        point.Enter(battle.players.players[0], 20);
        ref var values = ref point.shutdown.values;
        // Capture clears the upgrade and the freeze at once, but the count of disabling effects
        // stays 1, because each of those has to be ended by its own call.
        Assert.Equal((false, false, 1), (point.upgradeData.upgrading, values.frozen, values.disabledByModCount));
        // The conversion would have ended well within 100 ticks, so a type that is still House
        // proves that it was dropped.
        battle.Run(100);
        Assert.Equal(PointInfo.Type.House, point.type);
    }

    [Fact]
    public void JoinedCavesFallTogether()
    {
        match.Add(0, 0, 1, 5).Add(300, 0, 2, 5, PointInfo.Type.Cave).Add(600, 0, 2, 5, PointInfo.Type.Cave).Add(0, 300, 2, 5, PointInfo.Type.Cave);
        // Groups are set on the map records before Load. The caves at y = 0 share group 1, and the
        // one at y = 300 is alone in group 2.
        foreach (var record in match.map.points.list) record.caveGroup = record.position.y == 0 ? 1 : 2;
        var points = match.Load().gameplay.points;
        points[1].Enter(points[0].owner, 7);
        Assert.Equal([0, 0, 0, 1], points.Select(point => point.owner.index));
        // Seven attackers beat 5 defenders and leave 2. The joined cave shows the same 2, while
        // the cave of the other group keeps its 5.
        Assert.Equal([5, 2, 2, 5], points.Select(point => point.garrison.value));
    }

    [Fact]
    public void AlliesReinforceUnlessTheyAttackEveryone()
    {
        var battle = new TestMatch { mode = Mode.COOP, playersCount = 4 }.Add(0, 0, 1, 5).Add(300, 0, 2, 5).Load();
        var point = battle.gameplay.points[0];
        var ally = battle.players.players[2];
        point.Enter(ally, 3);
        Assert.Equal(8, point.garrison.value);
        // With this flag the ally fights the 8 units inside and empties the building, but the
        // surplus of 2 neither captures it nor stays in it.
        point.Enter(ally, 10, flags: UnitGroup.GroupFlags.AttacksEveryone);
        Assert.Equal((0, 0), (point.garrison.value, point.owner.index));
        Assert.Equal(0, ally.stats.Get(Key.PointsCatchedAll));
    }

    [Fact]
    public void FlamesShowHowMuchOfTheGarrisonIsLeft()
    {
        var (battle, point) = Load(20);
        point.Enter(battle.players.players[0], 5);
        // 15 of 20 units are left, hence 0.75. Later calls to Allocate must not shift this share,
        // apart from a small tolerance.
        Assert.Equal(0.75f, point.fire.values.firePercent);
        point.garrison.Allocate(6, true);
        battle.Run(1);
        Assert.Equal(0.75f, point.fire.values.firePercent, 0.01f);
        battle.Run(250);
        Assert.Equal(0, point.fire.values.fireTimer);
    }

    [Fact]
    public void ManualMoraleCritDoublesDamage()
    {
        var battle = new TestMatch { startParameters = new() { manualMorale = true } }.Add(0, 0, 1, 5).Add(300, 0, 2, 20).Load();
        var attacker = battle.players.players[0];
        (attacker.values.manualMorale.critChance, attacker.values.manualMorale.critDamage) = (2, 2);
        battle.gameplay.points[1].Enter(attacker, 5);
        // Five attackers with doubled damage kill 10 of 20.
        Assert.Equal(10, battle.gameplay.points[1].garrison.value);
    }

    [Fact]
    public void PointEffectsAreNotifiedOfFightAndCapture()
    {
        // The effect must survive the capture, since it is expected to hear what follows and to
        // refuse a later arrival.
        var effect = new Listener { cantBeDestroyedByPoint = true };
        var matchWithEffect = new TestMatch { skills = [TestSkill.Card(new SkillPointsFilter(), 100, effect)] };
        matchWithEffect.ChangeBuildings(building => building.increaseTime = 0);
        var battle = matchWithEffect.Add(0, 0, 1, 5).Add(300, 0, 2, 6).Load();
        var point = battle.gameplay.points[1];
        battle.skills.FindItemBySlotIndex(point.owner, 0)!.ActivateAt(point, onlySpend: true);
        // The conversion costs 5 of the 6 units, leaving one defender against two attackers.
        point.upgrade.UpgradeTo(point.owner.buildings.GetBuildingInfo(PointInfo.Type.Smithy, 1), point.owner);
        point.Enter(battle.players.players[0], 2);
        // The attackers are handled one after the other: the first fights the last defender, the
        // second takes the building. During a capture the order is fall, new owner, interrupted
        // upgrade, completed fall, and then one more arrival under the new owner.
        Assert.Equal(
        [
            "upgrade", "Smithy",
            "arrival", "UnitsDeadByAttack 1", "UnitsDeadByDefense 1", "done",
            "arrival", "UnitsDeadByAttack 1", "UnitsDeadByDefense 0", "falls", "owner 0", "upgrade ends: True", "has fallen", "arrival", "done",
        ], effect.heard);

        // A refused arrival changes nothing: the five units neither fight nor enter.
        effect.isClosed = true;
        point.Enter(battle.players.players[1], 5);
        Assert.Equal((0, 1), (point.owner.index, point.garrison.value));
    }

    /// <summary>A match of two players for the building of the second.</summary>
    private (Battle, PointInfo) Load(int defenders, int level = 1)
    {
        match.ChangeBuildings(building => building.increaseTime = 0);
        var battle = match.Add(0, 0, 1, 5).Add(300, 0, 2, defenders, level: level).Load();
        return (battle, battle.gameplay.points[1]);
    }

    /// <summary>
    /// Values come back in the order of the keys, so the expected lists must follow that order.
    /// </summary>
    private static float[] Count(Player player, params Key[] keys) => [.. keys.Select(key => player.stats.Get(key))];

    private sealed class Listener : SkillPointModificatorInfoBase
    {
        public readonly List<string> heard = [];
        public bool isClosed;

        /// <summary>
        /// The modificator keeps a reference to this object, so the test can read heard and switch
        /// isClosed while the battle goes on.
        /// </summary>
        public override ModificatorBase Create() => new Modificator(this);

        private sealed class Modificator(Listener info) : PointsModificatorBase(info)
        {
            /// <summary>
            /// Record returns true, so the answer depends on isClosed alone, and a refused arrival
            /// is still written down.
            /// </summary>
            public override bool OnBeforeInside(PointInfo point, float count, Player attacker) => Record("arrival") && !info.isClosed;

            public override void OnAfterInside() => Record("done");

            public override void OnUnitsLost(float count, Key reason) => Record($"{reason} {count}");

            public override void OnBeforeCaught(PointInfo point) => Record("falls");

            public override void OnOwnerChanged(PointInfo point, Player? oldOwner, Player newOwner) => Record($"owner {newOwner.index}");

            public override void OnAfterCaught(PointInfo point) => Record("has fallen");

            public override void OnUpgradeStarted(PointInfo point) => Record("upgrade");

            public override void OnConvertStarted(PointInfo point, PointInfo.Type newType) => Record(newType.ToString());

            public override void OnUpgradeFinished(PointInfo point, bool interrupted) => Record($"upgrade ends: {interrupted}");

            private bool Record(string what)
            {
                info.heard.Add(what);
                return true;
            }
        }
    }
}
