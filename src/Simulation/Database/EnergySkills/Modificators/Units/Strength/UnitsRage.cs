using System.Runtime.CompilerServices;
using VL2.Database.Values;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Units are faster and stronger for the rest of their way. The changes can be the same for all units, or drawn at random for each unit.
/// </summary>
public sealed class UnitsRage : SkillUnitsModificatorInfoBase, IModifiableUnitsSpeed, IModifiableEffectForce, IModifiableRageMod
{
    public FloatValue attackCoefficient = new();
    public FloatValue speedCoefficient = new();

    /// <summary>Further changes for the units of certain players. Only the first entry that fits a unit's owner counts.</summary>
    public RageMod[] rageCoefficientMods = [];

    float IModifiableUnitsSpeed.unitsEffectSpeed { get => speedCoefficient.value; set => speedCoefficient.value = value; }
    float IModifiableEffectForce.effectForce { get => attackCoefficient.value; set => attackCoefficient.value = value; }
    float IModifiableEffectForce.effectForceFromValue { get => attackCoefficient.fromValue; set => attackCoefficient.fromValue = value; }
    float IModifiableEffectForce.effectForceToValue { get => attackCoefficient.toValue; set => attackCoefficient.toValue = value; }
    RageMod[] IModifiableRageMod.rageMods { set => rageCoefficientMods = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class RageMod
    {
        /// <summary>The owners of the units that get these changes, relative to the player who casts the skill.</summary>
        public PlayersModule.PlayersFilter playersFilter;

        /// <summary>The possible changes. At most one of them is drawn for each unit.</summary>
        public UnitMod[] unitMods = [];
    }

    public sealed class UnitMod
    {
        /// <summary>The probability of this change, relative to the other changes in the list.</summary>
        public float chance;

        /// <summary>Whether the unit also keeps the change that all units get.</summary>
        public bool baseOnSkillValue;
        public FloatValue speedMod = new();
        public FloatValue attackMod = new();

        /// <summary>Changes the displayed size of the unit. This only works if the skill changes the size of all units.</summary>
        public FloatValue scaleMod = new();

        /// <summary>The most units that get the change; below 0 for no limit.</summary>
        public int amountLimit = -1;
    }

    public sealed class Modificator(UnitsRage info) : UnitsModificatorBase(info)
    {
        private readonly UnitMod[] limited = [.. info.rageCoefficientMods.SelectMany(mod => mod.unitMods).Where(mod => mod.amountLimit >= 0)];

        protected override void Apply(Unit unit)
        {
            ref var values = ref unit.values;
            Change(ref values.attackCoefficient, info.attackCoefficient);
            Change(ref values.speedCoefficient, info.speedCoefficient);
            if (DrawMod(unit) is not { } mod) return;
            if (!mod.baseOnSkillValue)
            {
                values.speedCoefficient = info.speedCoefficient.EvalReverse(values.speedCoefficient, battle.random);
                values.attackCoefficient = info.attackCoefficient.EvalReverse(values.attackCoefficient, battle.random);
            }
            Change(ref values.speedCoefficient, mod.speedMod);
            Change(ref values.attackCoefficient, mod.attackMod);
            if (info.useScale) Change(ref values.scaleFactor, mod.scaleMod);
        }

        private void Change(ref float value, FloatValue change) => value = change.Eval(value, battle.random);

        private UnitMod? DrawMod(Unit unit)
        {
            var set = Array.Find(info.rageCoefficientMods, set => battle.players.CompareMyRelations(unit.owner, owner, set.playersFilter));
            UnitMod[] mods = [.. set?.unitMods.Where(mod => mod.amountLimit < 0 || UsesOf(mod) < mod.amountLimit) ?? []];
            if (mods.Length == 0) return null;
            var drawn = mods[WeighedListRandom.GetRandomIndexByWeight([.. mods.Select(mod => mod.chance)], battle.random)];
            if (drawn.amountLimit >= 0) UsesOf(drawn)++;
            return drawn;
        }

        private ref int UsesOf(UnitMod mod) => ref Memory<UseCounts>()[Array.IndexOf(limited, mod)];

        /// <summary>How many units have got each of the limited changes.</summary>
        [InlineArray(24)]
        private struct UseCounts
        {
            private int first;
        }
    }
}
