using VL2.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Gives all affected players the same morale: their average.</summary>
public sealed class PlayersAverageMorale : SkillPlayersModificatorInfoBase
{
    public AverageType averageType;

    public override ModificatorBase Create() => new Modificator(this);

    public enum AverageType
    {
        /// <summary>The average of the levels. Unlike the average of the points, it also changes frozen morale.</summary>
        Stars,
        Points,
    }

    public sealed class Modificator(PlayersAverageMorale info) : PlayersModificatorBase(info)
    {
        protected override void OnUsed()
        {
            Player[] all = [.. players];
            if (all.Length == 0) return;
            var byStars = info.averageType == AverageType.Stars;
            var average = all.Average(player => byStars ? GetStars(player) : player.morale.moralePoints);
            foreach (var player in all)
                if (byStars) PlayersAllMorale.Modificator.SetOriginalMorale(player, battle.morale.GetMoralePointsFromLevel(average), this);
                else player.morale.SetMoralePoints(average, this, cause: MoraleChangeSource.Return);
        }

        private float GetStars(Player player) => battle.morale.GetMoraleStarsCount(PlayersAllMorale.Modificator.GetOriginalMorale(player));
    }
}
