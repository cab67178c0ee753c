using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Kills a whole garrison, and raises its owner's morale in return.</summary>
public sealed class PointsVictim : SkillPointModificatorInfoBase
{
    public float moralePerUnit = 3;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsVictim info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point)
        {
            var dead = point.garrison.KillUnits((int)point.garrison.value, PlayerStatistic.Key.UnitsDeadBySkills, silentKill: true);
            point.owner.morale.AddMoralePoints(info.moralePerUnit * dead, this, resetCooldown: true);
        }
    }
}
