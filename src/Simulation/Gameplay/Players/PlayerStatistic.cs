using System.Runtime.CompilerServices;

namespace VL2.Gameplay;

/// <summary>The statistics of a player in a match.</summary>
public sealed class PlayerStatistic
{
    public const int KeysCount = (int)Key.PointsCatchedAll + 1;

    public StatisticValues values;
    public long userId;
    public bool winner;

    /// <summary>The statistics that together count a player's fallen soldiers, one for each cause.</summary>
    public static readonly Key[] losses = [Key.UnitsDeadByAttack, Key.UnitsDeadByDefense, Key.UnitsDeadByTower, Key.UnitsDeadBySkills,
        Key.UnitsKilledByBoss, Key.DeadByUnit];

    public PlayerStatistic() { }

    public PlayerStatistic(Player player)
    {
        values = player.stats;
        userId = player.userInfo?.id ?? 0;
        // the results of all players are reported in the same tick, one after the other, so a later player's victory may not be marked yet
        winner = player.values.winner || player.values.reports.sendVictoryTimer > 0 || player.reports.isConfirmedWinner;
    }

    public float Get(Key key) => values.Get(key);

    /// <param name="keys">The keys whose values are added up.</param>
    public float Sum(int[]? keys) => keys?.Sum(key => Get((Key)key)) ?? 0;

    /// <summary>Adds the statistics of a match. The keys from CampaignStars on aren't changed.</summary>
    public void Add(PlayerStatistic match)
    {
        for (var key = Key.None; key < Key.CampaignStars; key++) values.Set(key, Join(key, Get(key), match.Get(key)));
    }

    /// <summary>Combines the earlier value of a statistic with the value of a new match.</summary>
    public static float Join(Key key, float before, float match) => key switch
    {
        Key.MaxUnitsOnTheField or Key.MaxMoraleStars or Key.MaxAttackLevel => MathF.Max(before, match),
        Key.PointsCount or Key.LastPointsCountWhenEnemyPointCatched => match,
        _ => before + match,
    };

    /// <summary>The keys of all statistics. Quests and events refer to them by name, so they can't be renamed.</summary>
    public enum Key : byte
    {
        None,
        UnitsDeadByAttack,
        UnitsDeadByDefense,
        UnitsDeadByTower,
        UnitsDeadBySkills,
        UnitsKilledByPlayerAttack,
        UnitsKilledByPlayerDefense,
        UnitsKilledByPlayerTower,
        UnitsKilledByPlayerSkills,
        UnitsProduceCount,
        PointsConverted,
        PointsUpgraded,
        PointsConvertedToHouse,
        PointsConvertedToTower,
        PointsConvertedToSmithy,
        PointsConvertedToSpecial1,
        PointsCatched,
        PointsLost,
        AttackCount,
        AttackSuccessCount,
        AttackFailCount,
        DefenseCount,
        DefenseSuccessCount,
        DefenseFailCount,
        UnitsKilledByBoss,
        KingOfTheHillPoints,
        SkillSlot1,
        SkillSlot2,
        SkillSlot3,
        SkillSlot4,
        SkillSlot5,
        SkillGreen,
        SkillRed,
        SkillBlue,
        SkillYellow,
        MoraleAddStar,
        MoraleLostStar,
        MoraleAddStarWithSkill,
        MoraleLostStarWithSkill,
        MaxUnitsOnTheField,
        PointsCount,
        MaxMoraleStars,
        LastPointsCountWhenEnemyPointCatched,
        MaxAttackLevel,
        CampaignStars,
        MultiplayerWins,
        PointsCatchedWhenYouHomeless,
        PointsCatchedBySaboutage,
        YouHaveOnlyOnePointLeft,
        Emotion1,
        Emotion2,
        Emotion3,
        Emotion4,
        MaxMoraleStarsAndMaxForges,
        SkillSlot1AffectedUnits,
        SkillSlot2AffectedUnits,
        SkillSlot3AffectedUnits,
        SkillSlot4AffectedUnits,
        SkillSlot5AffectedUnits,
        DeadByUnit,
        KilledByUnit,
        NeutralUnitsKilled,
        PointsCatchedTower,
        PointsCatchedSmithy,
        PointsCatchedHouse,
        PointsCatchedNeutral,
        EnergySpent,
        EnergyReceive,
        PointsUpgradedHouse,
        PointsUpgradedTower,
        PointsCatchedAll,
    }
}

/// <summary>The values of a player's statistics, by <see cref="PlayerStatistic.Key"/>.</summary>
[InlineArray(PlayerStatistic.KeysCount)]
public struct StatisticValues
{
    private float first;

    public readonly float Get(PlayerStatistic.Key key) => this[(int)key];

    public void Set(PlayerStatistic.Key key, float value) => this[(int)key] = value;

    public void Add(PlayerStatistic.Key key, float value) => this[(int)key] += value;

    public void Subtract(PlayerStatistic.Key key, float value) => this[(int)key] -= value;
}
