namespace VL2.Profiles;

/// <summary>Resources that can fly to their counter when the player receives them.</summary>
public enum ResourceType : byte
{
    None = 0,
    Gold = 2,
    Gems = 3,
    Experience = 20,
    Runes = 21,
    SkillCards = 31,
    QuestPoints = 41,
    MetaQuestDailyTokens = 42,
    MetaQuestWeeklyTokens = 43,
    LiveActivityTokens = 44,
    ChallengePoints = 51,
    ChallengeTokens = 52,
    Glyphs = 61,
    ArtifactShards = 62,
    HeroSkillPoints = 63,
    HeroSouls = 64,
    Rating = 70,
    SpareParts = 80,

    /// <summary>All currencies that have no value of their own in this enum.</summary>
    Currency = 90,
}
