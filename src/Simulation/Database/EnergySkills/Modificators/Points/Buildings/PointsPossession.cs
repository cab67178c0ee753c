using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Lends a building to the caster, who can't send units from it or build there.</summary>
public sealed class PointsPossession : SkillPointModificatorInfoBase
{
    // The colours of the garrison's bar and number while the building is lent.
    public Color lockedBubbleColor;
    public Color lockedTextColor;

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The value stored for each building is the index of the player who gets it back, plus 1; 0 if nobody does.</summary>
    public sealed class Modificator(PointsPossession info) : PointsModificatorBase(info)
    {
        public readonly PointsPossession info = info;

        public override bool isLocking => true;

        /// <summary>Orders that only trigger another skill still work, since they need no units.</summary>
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
        /// Gives the building back before units of the caster's side enter it. Otherwise they would join a garrison that the former owner gets back.
        /// </summary>
        public override bool OnBeforeInside(PointInfo point, float count, Player attacker)
        {
            if (battle.players.InAlliance(attacker, owner)) DeactivateForPoint(point);
            return true;
        }

        public override void OnBeforeCaught(PointInfo point) => Leave(point);

        /// <summary>Does nothing, since the effect itself changes the owner. A capture ends the effect in <see cref="OnBeforeCaught"/>.</summary>
        public override void OnOwnerChanged(PointInfo point, Player? oldOwner, Player newOwner) { }

        protected override void Apply(PointInfo point)
        {
            if (point.cave != null) return; // connected caves must have the same owner, so a single one can't be lent
            var former = (float)point.owner.index + 1;
            if (point.GetFirstOrDefaultModificator<Modificator>(other => other != this && other.ValueOf(point) > 0) is { } earlier)
            {
                former = earlier.ValueOf(point);
                earlier.Leave(point);
            }
            HandOver(point, owner);
            ValueOf(point) = former;
        }

        /// <summary>Gives the building back, if a former owner is stored who is still in the match.</summary>
        protected override void Undo(PointInfo point)
        {
            var former = (int)ValueOf(point) - 1;
            ValueOf(point) = 0;
            if (former >= 0 && battle.players.GetByIndex(former) is { values.dead: false } player) HandOver(point, player);
        }

        /// <summary>Ends the effect on a building without giving it back.</summary>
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
