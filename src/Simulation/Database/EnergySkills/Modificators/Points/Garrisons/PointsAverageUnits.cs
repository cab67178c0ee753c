using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// For each owner of a building that the skill has hit, distributes the garrisons evenly among the owner's buildings. Afterwards the buildings that
/// were hit can gain or lose units.
/// </summary>
public sealed class PointsAverageUnits : SkillPointModificatorInfoBase, IModifiableUnitsAmounts
{
    /// <summary>The kinds of buildings among which the units are distributed.</summary>
    public PointInfo.Type affectTypes;

    /// <summary>
    /// How the number of units changes in each building that the skill has hit. The first entry that matches the owner of the building counts.
    /// </summary>
    public UnitsAmountMod[] unitsAmountCoefficients = [];

    UnitsAmountMod[] IModifiableUnitsAmounts.unitsAmountsMods { set => unitsAmountCoefficients = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class UnitsAmountMod
    {
        /// <summary>The owner of the building, relative to the player who has cast the skill.</summary>
        public PlayersModule.PlayersFilter playersFilter;
        public FloatValue amountMod = new();
    }

    public sealed class Modificator(PointsAverageUnits info) : PointsModificatorBase(info)
    {
        protected override void OnUsed()
        {
            foreach (var player in points.Select(point => point.owner).Distinct()) ShareOut(player);
            foreach (var point in garrisons) ChangeAmount(point);
        }

        private void ShareOut(Player player)
        {
            var all = Garrison.DistinctGarrisons(battle.gameplay.points)
                .Where(point => point.owner == player && (point.type & info.affectTypes) != 0).ToList();
            if (all.Count == 0) return;
            var average = all.Average(point => point.garrison.share);
            foreach (var point in all) point.garrison.value += average - point.garrison.share;
        }

        private void ChangeAmount(PointInfo point)
        {
            var change = Array.Find(info.unitsAmountCoefficients,
                change => battle.players.CompareMyRelations(point.owner, owner, change.playersFilter));
            if (change != null) point.garrison.value = float.Max(change.amountMod.Eval(point.garrison.value, battle.random), 0);
        }
    }
}
