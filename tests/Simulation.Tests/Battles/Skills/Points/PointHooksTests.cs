using VL2.Database;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Tests which events of buildings and players effects receive, in which order, and what they can forbid.</summary>
public class PointHooksTests
{
    [Theory]
    [InlineData("send", "may 2 leave 0 for 1? may 2 come to 1? 2 set out; unit; unit; the last has left;")]
    [InlineData("send in vain", "may 2 leave 0 for 1?", "leave")]
    [InlineData("send in vain", "may 2 leave 0 for 1? may 2 come to 1?", "come")]
    [InlineData("send nobody", "")]
    [InlineData("send nobody", "may 0 leave 0 for 1?", "leave")]
    [InlineData("arrive", "may 1 enter 1? fought; entered;")]
    [InlineData("arrive", "may 1 enter 1?", "enter")]
    [InlineData("catch", "1 is falling; 1 goes to 0; 1 has fallen; 1 has lost 1; 1 has lost 1;")]
    [InlineData("upgrade", "building 0; 0 is another House; 0 is built;")]
    [InlineData("convert", "building 0; to a Tower; 0 turns from House to Tower; 0 is another Tower; 0 is built;")]
    [InlineData("interrupt", "building 0; 0 is falling; 0 goes to 1; 0 is given up; 0 has fallen; 0 has lost 0; 0 has lost 0;")]
    [InlineData("shoot", "shot from 2;")]
    public void HooksOfEffectsAreCalledInOrder(string happening, string expected, string? forbidden = null)
    {
        List<string> heard = [];
        var match = new TestMatch
        {
            skills =
            [
                TestSkill.Card(new SkillPointsFilter(), 100,
                    new PointsListener { heard = heard, forbidden = forbidden, cantBeDestroyedByPoint = true }),
                TestSkill.Card(new SkillPlayersFilter { playerFilter = VL2.Gameplay.Modules.PlayersModule.PlayersFilter.All }, 100,
                    new PlayersListener { heard = heard }),
            ],
        };
        match.ChangeBuildings(building => building.increaseTime = 0);
        var battle = match.Add(-500, 0, 1, 20).Add(500, 0, 2, 5).Add(0, 100, 2, 5, PointInfo.Type.Tower).Load();
        for (var slot = 0; slot < 2; slot++) TestSkill.Cast(battle.players.players[0], default, slot);
        battle.Run(1);
        var (own, foreign) = (Point(battle, 0), Point(battle, 1));
        heard.Clear();
        switch (happening)
        {
            case "send" or "send in vain" or "send nobody":
                if (happening == "send nobody") own.garrison.value = 0;
                own.owner.MoveUnits([own], foreign, 0.1f);
                battle.Run(1);
                break;
            case "arrive":
                battle.units.CreateArmy(battle.routes.FindUnlocked(own, foreign, out var direction)!, direction, 1, 800, own.owner);
                battle.Run(1);
                break;
            case "catch":
                battle.Take(1, 0);
                break;
            case "upgrade" or "convert" or "interrupt":
                var type = happening == "convert" ? PointInfo.Type.Tower : PointInfo.Type.House;
                own.upgrade.UpgradeTo(own.owner.buildings.GetBuildingInfo(type, happening == "convert" ? 1 : 2), own.owner);
                if (happening == "interrupt") battle.Take(0, 1);
                battle.Run(40);
                break;
            case "shoot":
                battle.units.CreateArmy(battle.routes.FindUnlocked(own, foreign, out direction)!, direction, 1, 400, own.owner);
                battle.Run(10);
                break;
        }
        Assert.Equal(expected, string.Join(" ", heard));
    }

    [Fact]
    public void EndedEffectReceivesNoFurtherEvents()
    {
        List<string> heard = [];
        PointsListener[] effects = [new() { heard = heard, forbidden = "go on" }, new() { heard = heard }];
        var battle = new TestMatch { skills = [TestSkill.Card(new SkillPointsFilter(), 100, effects)] }.Add(0, 0, 1, 20).Add(500, 0, 2, 5).Load();
        TestSkill.Cast(battle.players.players[0], default);
        battle.Run(1);
        Send(battle, 2);
        Assert.Equal(["2 set out;"], heard);
    }

    [Fact]
    public void AnEffectThatEndsWhileItBeginsLeavesNothingBehind()
    {
        var battle = new TestMatch { skills = [TestSkill.Card(new SkillPointsFilter(), 100, new PointsOnce())] }
            .Add(0, 0, 1, 20).Add(500, 0, 2, 5).Add(0, 500, 2, 5).Load();
        TestSkill.Cast(battle.players.players[0], default);
        battle.Run(1);
        Assert.All(battle.gameplay.points, point => Assert.Equal(0, point.defence.values.suppressDefenseCoefficient));
    }

    /// <summary>An effect is on two houses, and something happens to the first.</summary>
    [Theory]
    [InlineData("falls", false, false, 1)]
    [InlineData("falls", false, true, 1)]
    [InlineData("falls", true, false, 2)]
    [InlineData("converts", false, false, 1)]
    [InlineData("converts", false, true, 2)]
    [InlineData("converts", true, false, 2)]
    [InlineData("converts under a spell", false, false, 2)]
    public void CaptureOrConversionEndsEffectUnlessProtected(
        string happening, bool cantBeDestroyedByPoint, bool cantBeDestroyedByModification, int left)
    {
        var effect = new PointsSuppressDefense
        {
            supressDefenseCoefficient = 0.5f,
            cantBeDestroyedByPoint = cantBeDestroyedByPoint,
            cantBeDestroyedByModification = cantBeDestroyedByModification,
        };
        var battle = new TestMatch { skills = [TestSkill.Card(new SkillPointsFilter(), 100, effect)] }.Add(0, 0, 1, 20).Add(500, 0, 2, 5).Load();
        var (own, owner) = (Point(battle, 0), battle.players.players[0]);
        TestSkill.Cast(owner, default);
        battle.Run(1);
        own.values.ignoreSkillDeactivation = happening == "converts under a spell";
        if (happening == "falls") battle.Take(0, 1);
        else own.baseModule.SetBuildingInfo(owner.buildings.Find(PointInfo.Type.Tower, 1));
        Assert.Equal(left, Assert.Single(battle.skills.FindEffects<PointsSuppressDefense.Modificator>()).points.Count());
        Assert.Equal(left * 0.5f, battle.gameplay.points.Sum(point => point.defence.values.suppressDefenseCoefficient));
    }

    private sealed class PointsListener : SkillPointModificatorInfoBase
    {
        public List<string> heard = [];
        public string? forbidden;

        public override ModificatorBase Create() => new Modificator(this);

        private sealed class Modificator(PointsListener info) : PointsModificatorBase(info)
        {
            public override bool IsReplacingUnitsMoveWithSomethingElse() => info.forbidden == "leave";

            public override bool OnPreUnitsMovedFrom(PointInfo from, PointInfo to, int count, bool isSentByEnemySkill, Player sender)
                => Ask($"may {count} leave {from.index} for {to.index}?", "leave");

            public override bool OnPreUnitsMovedTo(PointInfo from, PointInfo to, int count, Player sender)
                => Ask($"may {count} come to {to.index}?", "come");

            public override void OnUnitsMoved(UnitGroup group)
            {
                if (!Ask($"{group.values.needCount} set out;", "go on")) skillElement.Deactivate();
            }

            public override void OnUnitCreated(Unit unit) => Record("unit;");

            public override void OnGroupClosed(UnitGroup group) => Record("the last has left;");

            public override bool OnBeforeInside(PointInfo point, float count, Player attacker) => Ask($"may {count} enter {point.index}?", "enter");

            public override void OnUnitsLost(float count, PlayerStatistic.Key reason)
            {
                if (reason == PlayerStatistic.Key.UnitsDeadByAttack) Record("fought;");
            }

            public override void OnAfterInside() => Record("entered;");

            public override void OnBeforeCaught(PointInfo point) => Record($"{point.index} is falling;");

            public override void OnOwnerChanged(PointInfo point, Player? oldOwner, Player newOwner)
            {
                base.OnOwnerChanged(point, oldOwner, newOwner);
                Record($"{point.index} goes to {newOwner.index};");
            }

            public override void OnAfterCaught(PointInfo point) => Record($"{point.index} has fallen;");

            public override void OnTypeChanged(PointInfo point, PointInfo.Type oldType, PointInfo.Type newType)
            {
                base.OnTypeChanged(point, oldType, newType);
                Record($"{point.index} turns from {oldType} to {newType};");
            }

            public override void OnBuildingInfoChanged(PointInfo point, BuildingInfo? oldInfo, BuildingInfo newInfo)
                => Record($"{point.index} is another {newInfo.parameters!.type};");

            public override void OnUpgradeStarted(PointInfo point) => Record($"building {point.index};");

            public override void OnConvertStarted(PointInfo point, PointInfo.Type newType) => Record($"to a {newType};");

            public override void OnUpgradeFinished(PointInfo point, bool interrupted)
                => Record($"{point.index} is {(interrupted ? "given up" : "built")};");

            public override void OnTowerFire(PointInfo point, ref BulletInfo bullet) => Record($"shot from {point.index};");

            private void Record(string what) => info.heard.Add(what);

            private bool Ask(string what, string about)
            {
                Record(what);
                return about != info.forbidden;
            }
        }
    }

    /// <summary>An effect that ends as soon as it has reached the second building.</summary>
    private sealed class PointsOnce : SkillPointModificatorInfoBase
    {
        public override ModificatorBase Create() => new Modificator(this);

        private sealed class Modificator(PointsOnce info) : PointsModificatorBase(info)
        {
            protected override void Apply(PointInfo point)
            {
                point.defence.values.suppressDefenseCoefficient++;
                if (point.index == 1) skillElement.Deactivate();
            }

            protected override void Undo(PointInfo point) => point.defence.values.suppressDefenseCoefficient--;
        }
    }

    private sealed class PlayersListener : SkillPlayersModificatorInfoBase
    {
        public List<string> heard = [];

        public override ModificatorBase Create() => new Modificator(this);

        private sealed class Modificator(PlayersListener info) : PlayersModificatorBase(info)
        {
            public override void OnAfterCaught(Player oldOwner, PointInfo point, bool isGameEnd)
                => info.heard.Add($"{oldOwner.index} has lost {point.index};");
        }
    }
}
