namespace VL2.Profiles;

/// <summary>
/// The parts of a profile that can change. Each part has its own event. Components that show the part listen to this event, and then read the data
/// again.
/// </summary>
public enum CallbackEventType
{
    // The person.
    NameChanged, AvatarChanged, AvatarBorderChanged, ExperienceChanged, LeagueChanged, LeagueIndexChanged,
    StatisticChanged, SharedDataChanged, SocialsChanged, FeaturesChanged,

    // Their possessions.
    ResourcesChanged, HeroChanged, HeroesChanged, HeroSoulsChanged, HeroRankChanged, SkillCardsChanged, PassiveSkillsChanged,
    EmotionsChanged, ThingChanged, ForgeChanged, HeroInventoryChanged, UserStorageChanged, PremiumChanged, BinDataChanged,

    // Rewards that the player can collect.
    CargoesChanged, FreeUsesChanged, LevelUpDropsChanged, HeroesSeasonCompletionChanged,

    // Offers and events.
    ShopChanged, RouletteChanged, MinesChanged, OffersChanged, ChallengesChanged, QuestsChanged, MetaQuestsChanged, RegimesChanged,
    VersionAvailableChanged,
}
