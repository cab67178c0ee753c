using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using static VL2.Database.Map.AutoSkills.SkillSpline;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The player who takes the building wins the match.</summary>
public sealed class PointsEndGameOnCatch : SkillPointModificatorInfoBase
{
    /// <summary>Seconds between the end of the match and the results; 0 for the default.</summary>
    public float endGameTimeout;

    /// <summary>The kinds of skills that the map casts after the victory. Its other skills end.</summary>
    public SkillType[] autoSkillsToActivate = [];

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsEndGameOnCatch info) : PointsModificatorBase(info)
    {
        public override bool endsMatchOnCapture => true;

        /// <summary>The effect stays, whoever owns the building and whatever is built there.</summary>
        public override bool canBeDestroyedByPoint => false;

        protected override void Apply(PointInfo point) => point.DisableAllowFlags(PointInfo.AllowType.ShowFlames);

        /// <summary>Ends the match, unless the new owner is neutral: when a player gives up, the building becomes neutral.</summary>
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
            battle.gameMod.values.resultsDelay = info.endGameTimeout;
            battle.gameMod.End(newOwner);
        }
    }
}
