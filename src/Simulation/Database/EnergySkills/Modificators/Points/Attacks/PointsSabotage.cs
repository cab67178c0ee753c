using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Attacks buildings from inside. The fighters are divided among the buildings, and ignore some of their protection.</summary>
public sealed class PointsSabotage : SkillPointModificatorInfoBase, IModifiableUnitsCount
{
    public int unitsCount;

    /// <summary>The kinds of protection that the fighters ignore.</summary>
    public ProtectionKinds ignored = ProtectionKinds.Morale | ProtectionKinds.Smithies | ProtectionKinds.BuildingShield;

    float IModifiableUnitsCount.effectUnitsCount { get => unitsCount; set => unitsCount = (int)value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsSabotage info) : PointsModificatorBase(info)
    {
        protected override void OnUsed()
        {
            PointInfo[] targets = [.. points.Take(info.unitsCount)];
            for (var i = 0; i < targets.Length; i++)
            {
                var (share, rest) = int.DivRem(info.unitsCount, targets.Length);
                targets[i].fight.Strike(new(owner, i < rest ? share + 1 : share)
                {
                    isSabotage = true, defence = targets[i].defence.GetFullDefenseCoefficient(info.ignored),
                });
            }
        }
    }
}
