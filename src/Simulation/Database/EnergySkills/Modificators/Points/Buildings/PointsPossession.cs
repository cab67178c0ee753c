using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Gives a building to the caster until the skill ends. Until then no units can leave it, and nothing can be built there. A player who takes it by
/// force keeps it.
/// </summary>
public sealed class PointsPossession : SkillPointModificatorInfoBase
{
    // The colours of the label with the number of units, while these units can't be used.
    public Color lockedBubbleColor;
    public Color lockedTextColor;

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The value stored for each building is the index of its former owner plus 1; 0 if it no longer has to be given back.</summary>
    public sealed class Modificator(PointsPossession info) : PointsModificatorBase(info)
    {
        public readonly PointsPossession info = info;

        public override bool isLocking => true;

        /// <summary>Lets skills that wait for an order work as usual. Only the units don't obey.</summary>
        public override bool isSilencingOrders => false;

        public override bool IsHoldingBuilders(PointInfo point) => true;

        /// <summary>Whether the player will get a building back.</summary>
        public bool IsHolding(Player formerOwner)
        {
            foreach (var point in points)
                if ((int)ValueOf(point) == formerOwner.index + 1) return true;
            return false;
        }

        public override bool OnPreUnitsMovedFrom(PointInfo from, PointInfo to, int count, bool isSentByEnemySkill, Player sender)
            => isSentByEnemySkill;

        /// <summary>
        /// Gives the building back as soon as an army of the caster's side arrives. The army would be lost inside, so it fights for the building
        /// instead.
        /// </summary>
        public override bool OnBeforeInside(PointInfo point, float count, Player attacker)
        {
            if (battle.players.InAlliance(attacker, owner)) DeactivateForPoint(point);
            return true;
        }

        public override void OnBeforeCaught(PointInfo point) => Leave(point);

        /// <summary>Does nothing: the change of owner by the effect itself doesn't end it, and a capture by force has ended it before.</summary>
        public override void OnOwnerChanged(PointInfo point, Player? oldOwner, Player newOwner) { }

        protected override void Apply(PointInfo point)
        {
            if (point.cave != null) return; // joined caves have one owner
            var former = (float)point.owner.index + 1;
            if (point.GetFirstOrDefaultModificator<Modificator>(other => other != this && other.ValueOf(point) > 0) is { } earlier)
            {
                former = earlier.ValueOf(point);
                earlier.Leave(point);
            }
            HandOver(point, owner);
            ValueOf(point) = former;
        }

        /// <summary>Gives the building back, unless its former owner is already out of the match.</summary>
        protected override void Undo(PointInfo point)
        {
            var former = (int)ValueOf(point) - 1;
            ValueOf(point) = 0;
            if (former >= 0 && battle.players.GetByIndex(former) is { values.dead: false } player) HandOver(point, player);
        }

        /// <summary>Ends the effect on a building, which then stays with its current owner.</summary>
        private void Leave(PointInfo point)
        {
            ValueOf(point) = 0;
            DeactivateForPoint(point);
        }

        private static void HandOver(PointInfo point, Player newOwner)
        {
            var oldOwner = point.owner;
            point.SetOwner(newOwner);
            oldOwner.smithies.OnPointDeactivated(point.buildingInfo);
            newOwner.smithies.OnPointActivated(point.buildingInfo);
        }
    }
}
