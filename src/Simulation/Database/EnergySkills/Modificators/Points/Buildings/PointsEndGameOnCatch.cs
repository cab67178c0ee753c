using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using static VL2.Database.Map.AutoSkills.SkillSpline;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The match is about this building: whoever takes it wins. All gates close, and the land shows once more what it can do.</summary>
public sealed class PointsEndGameOnCatch : SkillPointModificatorInfoBase
{
    /// <summary>How many seconds everybody looks at the end.</summary>
    public float endGameTimeout;

    /// <summary>The skills that wander over the map then, also on ways that have waited for them. All others go.</summary>
    public SkillType[] autoSkillsToActivate = [];

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsEndGameOnCatch info) : PointsModificatorBase(info)
    {
        public override bool isDeciding => true;

        /// <summary>The match stays about this building, whoever holds it and whatever they build there.</summary>
        public override bool canBeDestroyedByPoint => false;

        protected override void Apply(PointInfo point) => point.DisableAllowFlags(PointInfo.AllowType.ShowFlames);

        /// <summary>Ends the match. Whoever gives up leaves the building to the neutral side, which wins nothing.</summary>
        public override void OnOwnerChanged(PointInfo point, Player? oldOwner, Player newOwner)
        {
            if (newOwner.info.isNeutral || !battle.gameMod.values.isActive) return;
            foreach (var group in battle.units.groups) group.SetFlag(UnitGroup.GroupFlags.Closed, true);
            foreach (var building in battle.gameplay.points)
            {
                building.DisableAllowFlags(PointInfo.AllowType.MoveUnitsOut);
                building.EnableAllowFlags(PointInfo.AllowType.ShowValue);
            }
            battle.environment.autoSkills.RemoveSkills();
            foreach (var skill in info.autoSkillsToActivate) battle.environment.autoSkills.Activate(skill);
            battle.gameMod.values.farewell = info.endGameTimeout;
            battle.gameMod.End(newOwner);
        }
    }
}
