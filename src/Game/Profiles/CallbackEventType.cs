namespace VL2.Profiles;

/// <summary>The kinds of changes in a profile. Listeners are called only for the kinds that they have chosen.</summary>
public enum CallbackEventType
{
    // The person.
    NameChanged, AvatarChanged, AvatarBorderChanged, ExperienceChanged, LeagueChanged, LeagueIndexChanged,
    StatisticChanged, SharedDataChanged, SocialsChanged, FeaturesChanged,

    // Their possessions.
    ResourcesChanged, HeroChanged, HeroesChanged, HeroSoulsChanged, HeroRankChanged, SkillCardsChanged, PassiveSkillsChanged,
    EmotionsChanged, ThingChanged, ForgeChanged, HeroInventoryChanged, UserStorageChanged, PremiumChanged, BinDataChanged,

    // Rewards and free bonuses.
    CargoesChanged, FreeUsesChanged, LevelUpDropsChanged, HeroesSeasonCompletionChanged,

    // The shop, events and quests, and new versions of the game.
    ShopChanged, RouletteChanged, MinesChanged, OffersChanged, ChallengesChanged, QuestsChanged, MetaQuestsChanged, RegimesChanged,
    VersionAvailableChanged,
}
