using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>A sudden strike from within: so many fighters share out the buildings, and some of what protects those doesn't help.</summary>
public sealed class PointsSabotage : SkillPointModificatorInfoBase, IModifiableUnitsCount
{
    public int unitsCount;

    /// <summary>The protection that doesn't help against the fighters.</summary>
    public Protection ignored = Protection.Morale | Protection.Smithies | Protection.BuildingShield;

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
