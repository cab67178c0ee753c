using VL2.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Raises morale to the maximum, and restores it afterwards.</summary>
public sealed class PlayersAllMorale : SkillPlayersModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PlayersAllMorale info) : PlayersModificatorBase(info)
    {
        /// <summary>The morale that the player would have without effects of this kind.</summary>
        public static float GetOriginalMorale(Player player)
            => FindActive<Modificator>(player).FirstOrDefault() is { } effect ? effect.ValueOf(player) : player.morale.moralePoints;

        /// <summary>
        /// Changes morale even while it is frozen. If an effect of this kind keeps it at the maximum, the change applies when that effect ends.
        /// </summary>
        public static void SetOriginalMorale(Player player, float points, IMoraleChangeSource source)
        {
            foreach (var effect in FindActive<Modificator>(player)) effect.ValueOf(player) = points;
            player.morale.SetMoralePoints(points, source, ignoreMoraleStatus: true, MoraleChangeSource.Return);
        }

        protected override void Apply(Player player)
        {
            ValueOf(player) = GetOriginalMorale(player);
            player.morale.moraleStatus |= MoraleStatus.Full;
            player.values.morale.minMoraleValue = battle.parameters.morale.maxValue;
            player.morale.SetMoralePoints(battle.parameters.morale.maxValue, this, ignoreMoraleStatus: true);
        }

        protected override void Undo(Player player)
        {
            if (FindActive<Modificator>(player).Any()) return;
            player.morale.moraleStatus &= ~MoraleStatus.Full;
            player.values.morale.minMoraleValue = battle.parameters.morale.minValue;
            player.morale.SetMoralePoints(ValueOf(player), this, ignoreMoraleStatus: true, MoraleChangeSource.Return);
        }
    }
}
