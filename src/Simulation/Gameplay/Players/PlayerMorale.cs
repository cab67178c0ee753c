using VL2.Database;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gameplay;

/// <summary>
/// The player's morale. The morale points determine a level, which is shown as stars. A higher level makes the whole army stronger.
/// </summary>
public sealed class PlayerMorale(Player player)
{
    private readonly Battle battle = player.battle;

    /// <summary>Called when anything about the player's morale may have changed.</summary>
    public event Action<Player>? onMoraleChanged;

    /// <summary>Called when morale may have been gained or lost, with the source of the change.</summary>
    public event Action<Player, IMoraleChangeSource>? onMoraleChangedExt;
    public event Action<Player>? onMoraleRestored;

    /// <summary>Whether morale has no effect on this player.</summary>
    public bool ignoreMorale => battle.ContainsFlag(BattleFlags.NoMorale);

    public float moralePoints => values.moralePoints;

    /// <summary>The current level, or null below the first one.</summary>
    public MoraleInfo.Level? currentMoraleLevel => values.currentMoraleLevel < 0 ? null : battle.morale.GetLevelInfo(values.currentMoraleLevel);

    public MoraleStatus moraleStatus
    {
        get => values.moraleStatus;
        set
        {
            if (values.moraleStatus == value) return;
            values.moraleStatus = value;
            onMoraleChanged?.Invoke(player);
        }
    }

    private ref Values values => ref player.values.morale;

    /// <summary>Settings that change how fast some computer players gain and lose morale.</summary>
    private AI6SharedComplexityInfo? opponentRules => (player.aiComplexityInfo as AI6ComplexityInfo)?.shared;

    public float GetMoraleStarsCount() => battle.morale.GetMoraleStarsCount(values.moralePoints);

    /// <param name="ignoreMoraleStatus">Whether to change morale even while an effect freezes it.</param>
    public void SetMoralePoints(float points, IMoraleChangeSource source, bool ignoreMoraleStatus = false,
        MoraleChangeSource cause = MoraleChangeSource.None)
    {
        var status = moraleStatus;
        if (ignoreMoraleStatus) moraleStatus = MoraleStatus.None;
        ChangeMorale(battle.setup.startParameters.manualMorale ? 0 : points, source, cause);
        values.moraleCooldownLastAddTick = battle.tick;
        moraleStatus = status;
        RaiseMoraleChanged(source);
    }

    /// <param name="level">The level; fractions are allowed.</param>
    public void SetMoraleLevel(float level, IMoraleChangeSource source)
        => SetMoralePoints(battle.morale.GetMoralePointsFromLevel(level), source);

    /// <summary>Raises morale by this many levels, even while an effect freezes it.</summary>
    public void AddMoraleLevel(float levels, IMoraleChangeSource source)
        => SetMoralePoints(battle.morale.GetMoralePointsFromLevel(GetMoraleStarsCount() + levels), source, ignoreMoraleStatus: true);

    /// <param name="resetCooldown">Whether to restart the time in which morale doesn't fall by itself.</param>
    /// <returns>Whether morale may have changed.</returns>
    public bool AddMoralePoints(float points, IMoraleChangeSource source, bool resetCooldown, MoraleChangeSource cause = MoraleChangeSource.None)
    {
        if (battle.setup.startParameters.manualMorale)
            return Save(battle.parameters.manualMorale.addMoraleFactor * points, source);
        var rules = battle.parameters.morale;
        if (player.info.isNeutral || values.moralePoints >= rules.maxValue) return false;
        var gain = (opponentRules?.increaseMoraleCoefficient ?? 1) * (values.moraleIncreaseCoefficient * points * rules.pointsIncreaseMultiplier);
        ChangeMorale(values.moralePoints + gain, source, cause);
        if (resetCooldown) values.moraleCooldownLastAddTick = battle.tick;
        RaiseMoraleChanged(source);
        return true;
    }

    /// <param name="checkTime">Whether to do nothing shortly after a gain.</param>
    /// <returns>Whether morale has changed.</returns>
    public bool SubtractMoralePoints(float points, IMoraleChangeSource source, bool checkTime = false,
        MoraleChangeSource cause = MoraleChangeSource.None)
    {
        if (battle.setup.startParameters.manualMorale)
            return Save(battle.parameters.manualMorale.subtractMoraleFactor * points, source);
        if (player.info.isNeutral || (checkTime && !IsMoraleCooldownOver())) return false;
        var before = values.moralePoints;
        ChangeMorale(before - battle.parameters.morale.pointsDecreaseMultiplier * points, source, cause);
        if (values.moralePoints == before) return false;
        RaiseMoraleChanged(source);
        return true;
    }

    /// <summary>Reduces morale over time, as defined by the current level.</summary>
    public void UpdateMorale(float deltaTime)
    {
        if (currentMoraleLevel is not { } level) return;
        ref var values = ref this.values;
        values.moraleTimer += (opponentRules?.decreaseMoraleCooldownCoefficient ?? 1) * deltaTime * player.values.passiveSkills.moraleFalling;
        if (values.moraleTimer < level.subtractPointsTime) return;
        values.moraleTimer -= level.subtractPointsTime;
        SubtractMoralePoints(level.subtractPointsValue, GenericMoraleChangeSource.Cooldown, checkTime: true);
    }

    /// <summary>Adds the battle points that these morale points are worth.</summary>
    public void AddBattlePoints(float points)
    {
        var gain = battle.parameters.morale.toBattlePointsConvertFactor * points;
        values.battlePoints += gain;
        values.allBattlePoints += gain;
    }

    /// <summary>Adds the morale with which the player begins the match because of a rule, such as a bonus of their hero.</summary>
    internal void AddOnStart(float points)
    {
        if (battle.setup.startParameters.manualMorale || (values.moraleStatus & MoraleStatus.Frozen) != 0) return;
        StoreMorale(values.moralePoints + points);
        player.strength.RecalculateCoefficients();
    }

    /// <summary>Called when the match has jumped to another time.</summary>
    internal void OnStateRestored()
    {
        onMoraleChanged?.Invoke(player);
        onMoraleRestored?.Invoke(player);
    }

    internal void RaiseMoraleChanged() => onMoraleChanged?.Invoke(player);

    private void RaiseMoraleChanged(IMoraleChangeSource source)
    {
        onMoraleChanged?.Invoke(player);
        onMoraleChangedExt?.Invoke(player, source);
    }

    /// <summary>Adds points that the player can spend on bonuses in a match with manual morale.</summary>
    /// <returns>Always false, since morale itself doesn't change.</returns>
    private bool Save(float points, IMoraleChangeSource source)
    {
        player.values.manualMorale.points += points;
        RaiseMoraleChanged(source);
        return false;
    }

    private bool IsMoraleCooldownOver() => currentMoraleLevel is not { } level
        || battle.time.IsPast(values.moraleCooldownLastAddTick, level.subtractCooldown * player.values.passiveSkills.moraleCooldown);

    private void ChangeMorale(float target, IMoraleChangeSource source, MoraleChangeSource cause = MoraleChangeSource.None)
    {
        ref var values = ref this.values;
        var oldIndex = values.currentMoraleIndex;
        if ((values.moraleStatus & MoraleStatus.Frozen) == 0)
            StoreMorale(player.customRules.army.OnMoraleChange(target, values.moralePoints, cause));
        CountStars(values.currentMoraleIndex - oldIndex, source.GetMoraleChangeSourceType() == MoraleChangeSourceType.Skill);
        player.strength.RecalculateCoefficients();
    }

    private void StoreMorale(float points)
    {
        ref var values = ref this.values;
        var rules = battle.parameters.morale;
        values.moralePoints = float.Max(float.Min(points, rules.maxValue), values.minMoraleValue);
        values.moralePercent = (values.moralePoints - rules.minValue) / rules.maxValue;
        var level = battle.morale.GetLevelFromPoints(values.moralePoints);
        values.currentMoraleLevel = level == null ? -1 : battle.morale.GetLevelIndex(level);
        if (level == null) return;
        values.currentMoraleIndex = values.currentMoraleLevel;
        player.stats.Set(Key.MaxMoraleStars, float.Max(player.stats.Get(Key.MaxMoraleStars), values.currentMoraleIndex + 1));
    }

    private void CountStars(int won, bool bySkill)
    {
        ref var stats = ref player.stats;
        if (won > 0) stats.Add(bySkill ? Key.MoraleAddStarWithSkill : Key.MoraleAddStar, won);
        if (won < 0) stats.Add(bySkill ? Key.MoraleLostStarWithSkill : Key.MoraleLostStar, -won);
        if (won > 0 && !bySkill && player.smithies.isStrongest) stats.Add(Key.MaxMoraleStarsAndMaxForges, 1);
    }

    public struct Values()
    {
        public float moralePoints;

        /// <summary>The current morale, from 0 to 1.</summary>
        public float moralePercent;
        public float minMoraleValue;

        /// <summary>A factor for gains of morale points.</summary>
        public float moraleIncreaseCoefficient = 1;
        public float moraleTimer;
        public long moraleCooldownLastAddTick;

        /// <summary>The index of the level; -1 below the first.</summary>
        public int currentMoraleLevel = -1;

        /// <summary>Like <see cref="currentMoraleLevel"/>, but below the first level it keeps its last value.</summary>
        public int currentMoraleIndex;
        public MoraleStatus moraleStatus;
        public float allBattlePoints;
        public float battlePoints;
    }
}

[Flags]
public enum MoraleStatus
{
    None = 0,
    Frozen = 1,
    Full = 2,
}
