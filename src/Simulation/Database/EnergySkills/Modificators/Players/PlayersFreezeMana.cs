using VL2.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The affected players collect no energy.</summary>
public sealed class PlayersFreezeMana : SkillPlayersModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PlayersFreezeMana info) : PlayersModificatorBase(info)
    {
        protected override void Apply(Player player) => player.values.energy.disableSkillEnergyCollecting = true;

        protected override void Undo(Player player)
            => player.values.energy.disableSkillEnergyCollecting = FindActive<Modificator>(player).Any();
    }
}
