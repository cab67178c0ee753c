using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// A building belongs to whoever casts this skill, until it ends. Until then nobody leaves the building, and builders don't work there. Whoever takes
/// it by force keeps it.
/// </summary>
public sealed class PointsPossession : SkillPointModificatorInfoBase
{
    // The colours of the sign with the number of units, which nobody can use.
    public Color lockedBubbleColor;
    public Color lockedTextColor;

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>Remembers of each building the index of its owner, from 1 on; 0 once it has nothing to give back.</summary>
    public sealed class Modificator(PointsPossession info) : PointsModificatorBase(info)
    {
        public readonly PointsPossession info = info;

        public override bool isLocking => true;

        /// <summary>Only the soldiers disobey. Cards that wait for an order do what they would do elsewhere.</summary>
        public override bool isSilencingOrders => false;

        public override bool IsHoldingBuilders(PointInfo point) => true;

        /// <summary>The player will get a building back.</summary>
        public bool IsHolding(Player formerOwner)
        {
            foreach (var point in points)
                if ((int)ValueOf(point) == formerOwner.index + 1) return true;
            return false;
        }

        public override bool OnPreUnitsMovedFrom(PointInfo from, PointInfo to, int count, bool isSentByEnemySkill, Player sender)
            => isSentByEnemySkill;

        /// <summary>
        /// Gives the building back as soon as the borrower's own army arrives. The army would only get lost inside, and so it comes to fight for the
        /// building.
        /// </summary>
        public override bool OnBeforeInside(PointInfo point, float count, Player attacker)
        {
            if (battle.players.InAlliance(attacker, owner)) DeactivateForPoint(point);
            return true;
        }

        public override void OnBeforeCaught(PointInfo point) => Leave(point);

        /// <summary>
        /// Does nothing: the effect's own change of the owner doesn't end it, and whoever takes the building by force has ended it before.
        /// </summary>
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

        /// <summary>Gives the building back, unless its former owner is out of the match by now.</summary>
        protected override void Undo(PointInfo point)
        {
            var former = (int)ValueOf(point) - 1;
            ValueOf(point) = 0;
            if (former >= 0 && battle.players.GetByIndex(former) is { values.dead: false } player) HandOver(point, player);
        }

        /// <summary>Leaves the building to whoever has it now.</summary>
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
