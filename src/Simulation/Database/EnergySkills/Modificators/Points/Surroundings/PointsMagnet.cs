using KX;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Pulls units around the building into it, and lets no units leave. The defence of the building can change, too.</summary>
public sealed class PointsMagnet : SkillPointModificatorInfoBase, IMagnetHolder, IModifiableEffectForce, IModifiableDefences
{
    public Magnet magnetData = new();

    /// <summary>The units around the building that are pulled.</summary>
    public SkillUnitsFilter unitsFilter = new() { inRange = 0 };
    public DefenceMod[] pointDefenceCoefficients = [];

    Magnet IMagnetHolder.magnet => magnetData;
    DefenceMod[] IModifiableDefences.defenceMods { set => pointDefenceCoefficients = value; }
    float IModifiableEffectForce.effectForce { get => unitsFilter.inRange; set => unitsFilter.inRange = value; }

    public override float reach => unitsFilter.inRange;

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The value stored for the building is the factor by which its defence has changed.</summary>
    public sealed class Modificator(PointsMagnet info) : PointsModificatorBase(info)
    {
        public override bool isLocking => true;

        public override Color? FindAura(PointInfo point) => FindMod(point) is { useAura: true } mod ? mod.auraColor : null;

        /// <summary>If a captured building keeps the effect, its defence is calculated again for the new owner.</summary>
        public override void OnOwnerChanged(PointInfo point, Player? oldOwner, Player newOwner)
        {
            base.OnOwnerChanged(point, oldOwner, newOwner);
            if (!values.isUsed || !IsAppliedTo(point)) return;
            Undo(point);
            Apply(point);
        }

        protected override void Apply(PointInfo point)
            => ValueOf(point) = FindMod(point) is { } mod ? point.defence.Change(mod.defenceMod) : 1;

        protected override void Undo(PointInfo point) => point.defence.values.personalDefenceValue /= ValueOf(point);

        protected override void OnTick(float deltaTime) => Magnet.PullAll(info, info.unitsFilter, skillElement.cast, points.First());

        private DefenceMod? FindMod(PointInfo point) => DefenceMod.Find(info.pointDefenceCoefficients, owner, point.owner);
    }
}
