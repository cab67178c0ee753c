using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using static VL2.Database.Map.AutoSkills.SkillSpline;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The player who takes this building wins the match. Then all gates close, and the map's own skills appear once more.</summary>
public sealed class PointsEndGameOnCatch : SkillPointModificatorInfoBase
{
    /// <summary>Seconds for which the end of the match is shown to all players.</summary>
    public float endGameTimeout;

    /// <summary>The wandering skills that start then, also on paths that wait for the script. All others are removed.</summary>
    public SkillType[] autoSkillsToActivate = [];

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsEndGameOnCatch info) : PointsModificatorBase(info)
    {
        public override bool isDeciding => true;

        /// <summary>The building goes on deciding the match, whoever owns it and whatever is built there.</summary>
        public override bool canBeDestroyedByPoint => false;

        protected override void Apply(PointInfo point) => point.DisableAllowFlags(PointInfo.AllowType.ShowFlames);

        /// <summary>Ends the match. When a player gives up, the building goes to the neutral side, which can't win.</summary>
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
