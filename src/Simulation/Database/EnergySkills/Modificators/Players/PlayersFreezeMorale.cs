using VL2.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Morale neither rises nor falls, except by some skills.</summary>
public sealed class PlayersFreezeMorale : SkillPlayersModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PlayersFreezeMorale info) : PlayersModificatorBase(info)
    {
        protected override void Apply(Player player) => player.morale.moraleStatus |= MoraleStatus.Frozen;

        protected override void Undo(Player player)
        {
            if (!FindActive<Modificator>(player).Any()) player.morale.moraleStatus &= ~MoraleStatus.Frozen;
        }
    }
}
