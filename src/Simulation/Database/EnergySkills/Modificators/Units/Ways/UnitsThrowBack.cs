using VL2.Database.Values;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units are pushed back along their route, and again if they are still in the area after that.</summary>
public sealed class UnitsThrowBack : SkillUnitsModificatorInfoBase, IUnitController, IModifiableEffectDurationSingle
{
    /// <summary>How far units are pushed back: the distance that they walk in this many seconds.</summary>
    public float timeBack = 3;

    /// <summary>Seconds for which the push lasts.</summary>
    [Positive] public float duration = 0.5f;

    /// <summary>The opacity of the units while they are pushed back.</summary>
    public float unitAlpha = 0.5f;

    float IModifiableEffectDurationSingle.effectDuration { get => timeBack; set => timeBack = value; }

    /// <summary>The units aren't lifted, but stumble back on foot.</summary>
    public bool isLifting => false;

    public override ModificatorBase Create() => new Modificator(this);

    public float HandleUnit(Unit unit, float speed, float deltaTime)
    {
        ref var values = ref unit.values;
        values.hold.timer -= deltaTime;
        if (values.hold.timer <= 0) values.hold = default;
        return values.currentDistance < unit.group.values.initPosition ? 0 : -speed * timeBack / duration;
    }

    public float CalculateAlpha(in Unit.Values unit) => unitAlpha;

    public sealed class Modificator(UnitsThrowBack info) : UnitsModificatorBase(info)
    {
        protected override bool actsOnArea => true;

        protected override void Apply(Unit unit, float deltaTime)
        {
            if (unit.values.freezeTimer <= 0) unit.hold.Seize(info, info.duration);
        }
    }
}
