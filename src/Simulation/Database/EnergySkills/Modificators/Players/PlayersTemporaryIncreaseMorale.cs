using VL2.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Morale rises, and falls by as much at the end.</summary>
public sealed class PlayersTemporaryIncreaseMorale : SkillPlayersModificatorInfoBase
{
    /// <summary>In levels.</summary>
    public int increaseLevel = 1;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PlayersTemporaryIncreaseMorale info) : PlayersModificatorBase(info)
    {
        protected override void Apply(Player player)
        {
            if (player.morale.moraleStatus.HasFlag(MoraleStatus.Full)) return;
            var before = player.morale.moralePoints;
            player.morale.AddMoraleLevel(info.increaseLevel, this);
            ValueOf(player) = player.morale.moralePoints - before;
        }

        protected override void Undo(Player player)
        {
            if (ValueOf(player) is not 0 and var gain)
                PlayersAllMorale.Modificator.SetOriginalMorale(player, PlayersAllMorale.Modificator.GetOriginalMorale(player) - gain, this);
        }
    }
}
