using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>All units that the villages of a player make come to life in a single building.</summary>
public sealed class PointsRedirectProduction : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>So many each of the other villages makes for itself all the same.</summary>
    public float addUnitsPerSecond;

    float IModifiableEffectForce.effectForce { get => addUnitsPerSecond; set => addUnitsPerSecond = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsRedirectProduction info) : PointsModificatorBase(info)
    {
        /// <summary>Of several the latest.</summary>
        public static Modificator? FindFor(Player player)
            => player.battle.skills.links.GetEffectsOn<Modificator>(isPlayer: true, player.index).LastOrDefault();

        protected override void Apply(PointInfo point) => owner.AddModificator(this);

        /// <returns>How many stay where they were made.</returns>
        internal float Redirect(PointInfo from, float made, float deltaTime)
        {
            if (points.FirstOrDefault() is not { } target || target == from) return made;
            target.houseModule.AddUnits(made);
            return info.addUnitsPerSecond * deltaTime;
        }
    }
}
