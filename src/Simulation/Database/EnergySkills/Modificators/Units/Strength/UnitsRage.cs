using System.Runtime.CompilerServices;
using VL2.Database.Values;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units are faster and hit harder for the rest of their way, each in its own way if there are several.</summary>
public sealed class UnitsRage : SkillUnitsModificatorInfoBase, IModifiableUnitsSpeed, IModifiableEffectForce, IModifiableRageMod
{
    public FloatValue attackCoefficient = new();
    public FloatValue speedCoefficient = new();

    /// <summary>What units get besides. The first that is for a unit's owner counts.</summary>
    public RageMod[] rageCoefficientMods = [];

    float IModifiableUnitsSpeed.unitsEffectSpeed { get => speedCoefficient.value; set => speedCoefficient.value = value; }
    float IModifiableEffectForce.effectForce { get => attackCoefficient.value; set => attackCoefficient.value = value; }
    float IModifiableEffectForce.effectForceFromValue { get => attackCoefficient.fromValue; set => attackCoefficient.fromValue = value; }
    float IModifiableEffectForce.effectForceToValue { get => attackCoefficient.toValue; set => attackCoefficient.toValue = value; }
    RageMod[] IModifiableRageMod.rageMods { set => rageCoefficientMods = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class RageMod
    {
        /// <summary>The owners of the units that get these changes, seen from the player who casts the skill.</summary>
        public PlayersModule.PlayersFilter playersFilter;

        /// <summary>The changes of which each unit draws one.</summary>
        public UnitMod[] unitMods = [];
    }

    public sealed class UnitMod
    {
        /// <summary>How likely the change is against the others.</summary>
        public float chance;

        /// <summary>The change comes on top of what all units get, not instead of it.</summary>
        public bool baseOnSkillValue;
        public FloatValue speedMod = new();
        public FloatValue attackMod = new();

        /// <summary>How the size of the unit changes, where the skill changes that at all.</summary>
        public FloatValue scaleMod = new();

        /// <summary>The most units that get the change; below 0 as many as draw it.</summary>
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

        private ref int UsesOf(UnitMod mod) => ref Memory<Uses>()[Array.IndexOf(limited, mod)];

        /// <summary>How many units have got each of the changes that are limited.</summary>
        [InlineArray(24)]
        private struct Uses
        {
            private int first;
        }
    }
}
