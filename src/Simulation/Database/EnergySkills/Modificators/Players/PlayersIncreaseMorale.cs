using KX.Content;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Raises morale when the skill is cast. The skill can also raise morale at the start of the match, and set a minimum for it.</summary>
public sealed class PlayersIncreaseMorale : SkillPlayersModificatorInfoBase, IModifiableEffectDurationSingle, IModifiableAdditionalMoraleStars
{
    // The values are in levels of morale, except for moraleCooldown.
    public OverridableInt increaseLevel;

    /// <summary>Extra seconds until morale next falls by itself.</summary>
    public float moraleCooldown;
    public int lowMoraleEdge;
    public int giveMoraleOnStart;
    public int additionalIncreaseLevel;

    float IModifiableEffectDurationSingle.effectDuration { get => moraleCooldown; set => moraleCooldown = value; }
    int IModifiableAdditionalMoraleStars.lowMoraleEdgeMod { get => lowMoraleEdge; set => lowMoraleEdge = value; }
    int IModifiableAdditionalMoraleStars.giveMoraleOnStartMod { get => giveMoraleOnStart; set => giveMoraleOnStart = value; }
    int IModifiableAdditionalMoraleStars.additionalStarsOnUseMod { get => additionalIncreaseLevel; set => additionalIncreaseLevel = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public override void OnBattleStarted(Player skillOwner, SkillFilterBase? filter)
    {
        if (filter is not SkillPlayersFilter chosen || int.Max(lowMoraleEdge, giveMoraleOnStart) <= 0) return;
        var battle = skillOwner.battle;
        var least = battle.morale.GetMoralePointsFromLevel(int.Max(lowMoraleEdge, giveMoraleOnStart));
        foreach (var player in battle.players.players)
        {
            if (!battle.players.CompareMyRelations(player, skillOwner, chosen.playerFilter)) continue;
            if (lowMoraleEdge > 0) player.values.morale.minMoraleValue = battle.morale.GetMoralePointsFromLevel(lowMoraleEdge);
            player.morale.SetMoralePoints(float.Max(player.morale.moralePoints, least), GenericMoraleChangeSource.Skill);
        }
    }

    public sealed class Modificator(PlayersIncreaseMorale info) : PlayersModificatorBase(info)
    {
        protected override void Apply(Player player)
        {
            if (player.morale.moraleStatus.HasFlag(MoraleStatus.Full)) return;
            player.morale.AddMoraleLevel(info.increaseLevel + info.additionalIncreaseLevel, this);
            player.values.morale.moraleTimer -= info.moraleCooldown;
        }
    }
}

/// <summary>Raises morale until the effect ends.</summary>
public sealed class PlayersTemporaryIncreaseMorale : SkillPlayersModificatorInfoBase
{
    /// <summary>By how many levels morale rises.</summary>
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
