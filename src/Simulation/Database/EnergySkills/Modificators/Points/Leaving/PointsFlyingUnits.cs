using KX;
using KX.Content;
using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The next units that leave the building fly straight to their target, whatever lies between.</summary>
public sealed class PointsFlyingUnits
    : SkillPointModificatorInfoBase, IModifiableUnitsSpeed, IModifiableUnitsCount, IModifiableEffectForce, IModifiableCustomFlag
{
    public float speedCoefficient = 1.2f;

    /// <summary>How many units fly; below 1 all who are inside.</summary>
    public int maxValue = -1;
    public float attackCoefficient = 1;

    /// <summary>Whether the units are thrown one by one, each on its own arc.</summary>
    public bool flyingInArc;

    // The minimum and the maximum height of an arc, and the heights of its two ends. Below 0 the values of the battle parameters are used.
    public float minFlyHeight = 280;
    public float maxFlyHeight = 385;
    public float startFlyHeight = 50;
    public float endFlyHeight;

    /// <summary>How far an arc can lie to the side of the straight line.</summary>
    public float routeSideShift = 20;
    public bool overrideRowDistance;
    public float rowDistance = 20;

    /// <summary>Changes the displayed size of the units.</summary>
    public FloatValue scale = new();
    public bool ignoredByTowers;
    public bool ignoredBySkills;
    public SoundId unitsFlySFX;

    /// <summary>What carries the units; null if nothing does.</summary>
    public UnitInfoFlying? skin;

    /// <summary>The kinds of buildings on which units can land.</summary>
    public PointInfo.Type availableTargetTypes = PointInfo.Type.All;

    float IModifiableUnitsSpeed.unitsEffectSpeed { get => speedCoefficient; set => speedCoefficient = value; }
    float IModifiableUnitsCount.effectUnitsCount { get => maxValue; set => maxValue = (int)value; }
    float IModifiableEffectForce.effectForce { get => attackCoefficient; set => attackCoefficient = value; }
    bool IModifiableCustomFlag.useCustom { set => ignoredByTowers = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The height of a flying unit above the ground, at a distance from the start of its route.</summary>
    internal float GetArcHeight(Unit unit, float distance)
    {
        var units = unit.battle.parameters.units;
        var part = Arithmetic.Clamp01(distance / unit.group.route.spline.length);
        var top = minFlyHeight >= 0 && maxFlyHeight >= 0 ? Arithmetic.Lerp(minFlyHeight, maxFlyHeight, Draw(unit, 0x9E3779B9)) : units.arcFlyHeight;
        var start = startFlyHeight >= 0 ? startFlyHeight : units.arcFlyStartHeight;
        var end = endFlyHeight >= 0 ? endFlyHeight : units.arcFlyEndHeight;
        return top * (units.arcFlyCurve?.Evaluate(part) ?? 4 * part * (1 - part)) + Arithmetic.Lerp(start, end, part);
    }

    /// <summary>The offset of a flying unit to the side of its lane.</summary>
    internal Vector2 GetSideShift(Unit unit)
    {
        var way = (unit.group.toPoint.position - unit.group.fromPoint.position).normalized;
        return new Vector2(-way.y, way.x) * (routeSideShift * (2 * Draw(unit, 0x6A09E667) - 1));
    }

    /// <summary>A pseudo-random number from 0 to 1 for a unit. It is calculated from the unit's id, so that it doesn't have to be stored.</summary>
    private static float Draw(Unit unit, uint step) => unchecked((uint)unit.values.uniqueId * step) / (float)uint.MaxValue;

    public sealed class Modificator(PointsFlyingUnits info) : NextGroupModificatorBase(info)
    {
        public override Route? FindWay(PointInfo from, PointInfo to, out bool direction)
        {
            direction = true;
            return values.isUsed && isWaitingForOrder ? battle.routes.FindFlyingRoute(from, to, out direction) : null;
        }

        public override bool OnPreUnitsMovedFrom(PointInfo from, PointInfo to, int count, bool isSentByEnemySkill, Player sender)
            => isSentByEnemySkill || sender != from.owner || isBusy || (to.type & info.availableTargetTypes) != 0;

        protected override bool IsFor(Route route, PointInfo to) => route.isFlying;

        protected override int Count(PointInfo from, int ordered) => info.maxValue >= 1 ? info.maxValue : (int)from.garrison.value;

        protected override void Take(UnitGroup group)
        {
            ref var values = ref group.values;
            values.groupSpeedCoefficient = info.speedCoefficient;
            values.groupAttackCoefficient *= info.attackCoefficient;
            if (info.overrideRowDistance) values.rowsOffset = info.rowDistance;
            if (info.flyingInArc) values.splinesCount = 1;
            group.SetFlag(UnitGroup.GroupFlags.IgnoredByTowers, info.ignoredByTowers);
            group.SetFlag(UnitGroup.GroupFlags.IgnoredBySkills, info.ignoredBySkills);
            battle.view.PlaySound(info.unitsFlySFX, group.owner, group.fromPoint.position);
        }

        protected override void Take(Unit unit) => unit.values.scaleFactor = info.scale.Eval(unit.values.scaleFactor, battle.random);
    }
}
