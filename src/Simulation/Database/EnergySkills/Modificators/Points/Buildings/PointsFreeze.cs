using VL2.Database.EnergySkills.Filters;
using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Freezes buildings, each for a random time. Frozen buildings produce no units, don't shoot, and give their owner no bonuses.</summary>
public sealed class PointsFreeze : SkillPointModificatorInfoBase, IModifiableEffectDurationRange
{
    // In seconds.
    public float minFreezeDuration = 5;
    public float maxFreezeDuration = 7;

    float IModifiableEffectDurationRange.effectDurationFromValue { get => minFreezeDuration; set => minFreezeDuration = value; }
    float IModifiableEffectDurationRange.effectDurationToValue { get => maxFreezeDuration; set => maxFreezeDuration = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsFreeze info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point)
            => point.shutdown.FreezeByModificator(battle.random.GetFloat(info.minFreezeDuration, info.maxFreezeDuration));
    }
}

/// <summary>Freezes buildings for as many seconds as the skill's time limit. Without a time limit, it freezes nothing.</summary>
public sealed class PointsDisable : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsDisable info) : PointsModificatorBase(info)
    {
        public override bool Use() => skillElement.element.timeout > 0 && base.Use();

        protected override void Apply(PointInfo point) => point.shutdown.FreezeByModificator(skillElement.element.timeout);
    }
}

/// <summary>Disables the buildings of one player, including those that the player takes while the effect lasts.</summary>
public sealed class PointsDisableForPlayer : SkillPlayersModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The effect stores the index of the player.</summary>
    public sealed class Modificator(PointsDisableForPlayer info) : PointsModificatorBase(info)
    {
        public override bool canBeDestroyedByPoint => false;

        public override bool OnActivate(List<IModifiable>? targets)
        {
            if (targets?.OfType<Player>().FirstOrDefault() is not { } player) return false;
            Memory<int>() = player.index;
            return base.OnActivate([.. battle.gameplay.points.Where(IsMeant)]);
        }

        protected override void OnTick(float deltaTime)
        {
            foreach (var point in battle.gameplay.points)
                if (IsMeant(point)) AddToPoint(point);
                else RemoveFromPoint(point);
        }

        protected override void Apply(PointInfo point) => point.shutdown.DisableByModificator();

        protected override void Undo(PointInfo point) => point.shutdown.EnableByModificator();

        /// <summary>Whether the effect applies to a building. The skill itself may be limited to some kinds of buildings.</summary>
        private bool IsMeant(PointInfo point) => point.owner.index == Memory<int>()
            && (skillElement.element.filter as SkillPointsFilterBase)?.TestPoint(point, skillElement.cast, checkExclude: false) != false;
    }
}
