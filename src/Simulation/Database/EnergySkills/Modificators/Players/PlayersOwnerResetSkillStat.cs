namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Resets the player's kills, on which the form of the talent depends.</summary>
public sealed class PlayersOwnerResetSkillStat : SkillPlayersModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PlayersOwnerResetSkillStat info) : PlayersModificatorBase(info)
    {
        protected override void OnUsed() => owner.values.kills = 0;
    }
}
