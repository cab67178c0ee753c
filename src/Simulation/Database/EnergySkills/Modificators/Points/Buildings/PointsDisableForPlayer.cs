using VL2.Database.EnergySkills.Filters;
using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>All buildings of one player stand still, also those that the player takes meanwhile, but none that somebody else has taken.</summary>
public sealed class PointsDisableForPlayer : SkillPlayersModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>Remembers the index of the player.</summary>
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

        protected override void Apply(PointInfo point) => point.standstill.DisableByModificator();

        protected override void Undo(PointInfo point) => point.standstill.EnableByModificator();

        /// <summary>The skill itself may be only for some kinds of buildings.</summary>
        private bool IsMeant(PointInfo point) => point.owner.index == Memory<int>()
            && (skillElement.element.filter as SkillPointsFilterBase)?.TestPoint(point, skillElement.cast, checkExclude: false) != false;
    }
}
