using KX.Engine;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Logs how many units a building would need to withstand all marching enemies at once. This helps to balance maps. Servers leave out these messages,
/// since they have the debug level.
/// </summary>
public sealed class PointsDefenseCalculation : SkillPointModificatorInfoBase
{
    /// <summary>Seconds between two calculations.</summary>
    public float recalculateCooldown = 0.3f;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsDefenseCalculation info) : PointsModificatorBase(info)
    {
        protected override void OnTick(float deltaTime)
        {
            ref var timer = ref Memory<float>();
            if ((timer -= deltaTime) > 0) return;
            timer += info.recalculateCooldown;
            foreach (var point in points) Log.Debug($"########## unitsCount: {CountNeeded(point)}");
        }

        private int CountNeeded(PointInfo point)
        {
            var damage = 0f;
            foreach (var group in battle.units.groups)
                if (!battle.players.InAlliance(group.owner, point.owner)) damage += group.progress.GetAiDamageValue();
            return (int)MathF.Ceiling(damage / point.defence.GetFullDefenseCoefficient());
        }
    }
}
