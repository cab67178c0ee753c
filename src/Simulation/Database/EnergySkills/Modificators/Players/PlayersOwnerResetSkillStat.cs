namespace VL2.Database.EnergySkills.Modificators;

/// <summary>What the player's army has fought for so far counts no more for the forms of the talent.</summary>
public sealed class PlayersOwnerResetSkillStat : SkillPlayersModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PlayersOwnerResetSkillStat info) : PlayersModificatorBase(info)
    {
        protected override void OnUsed() => owner.values.kills = 0;
    }
}
