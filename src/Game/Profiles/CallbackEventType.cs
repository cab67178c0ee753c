namespace VL2.Profiles;

/// <summary>What can change in a profile. Whatever shows something of it listens to the event and reads it anew.</summary>
public enum CallbackEventType
{
    // Who somebody is.
    NameChanged, AvatarChanged, AvatarBorderChanged, ExperienceChanged, LeagueChanged, LeagueIndexChanged,
    StatisticChanged, SharedDataChanged, SocialsChanged, FeaturesChanged,

    // What they have.
    ResourcesChanged, HeroChanged, HeroesChanged, HeroSoulsChanged, HeroRankChanged, SkillCardsChanged, PassiveSkillsChanged,
    EmotionsChanged, ThingChanged, ForgeChanged, HeroInventoryChanged, UserStorageChanged, PremiumChanged, BinDataChanged,

    // What waits for them.
    CargoesChanged, FreeUsesChanged, LevelUpDropsChanged, HeroesSeasonCompletionChanged,

    // What there is to buy, and what is going on.
    ShopChanged, RouletteChanged, MinesChanged, OffersChanged, ChallengesChanged, QuestsChanged, MetaQuestsChanged, RegimesChanged,
    VersionAvailableChanged,
}
