namespace VL2.Profiles;

/// <summary>What can change in a profile. Who shows something of it listens to the event and reads it anew.</summary>
public enum CallbackEventType
{
    AvatarChanged, AvatarBorderChanged, ExperienceChanged, LeagueChanged, StatisticChanged, ResourcesChanged, NameChanged,
    EnergyChanged, HeroChanged, HeroBought, EloRatingChanged, CargoesChanged, HeroLevelChanged, SkillCardsChanged, ChestsChanged,
    ChestsTimeChanged, SkinChanged, SkinBuildingChanged, ThingChanged, SocialsChanged, ThingAdd, BinDataChanged,
    ShopChanged, TestVariantChanged, LiveActivitiesChanged, HeroSoulsChanged, LeagueIndexChanged, PlatformChanged, OffersChanged,
    Hero90TimeChanged, HeroSkillLevelChanged, PassiveSkillsChanged, FlagsChanged, LevelUpDropsChanged, QuestsChanged,
    ChallengesChanged, PremiumChanged, PremiumTimeChanged, ShopTimeChanged, HeroesChanged, ForgeChanged, FeaturesChanged,
    LiveActivitiesTimerChanged, CustomRulesChanged, CustomRulesTimeChanged, CustomRulesPhaseChanged, EmotionsChanged,
    RegimesChanged, TrophyRoadSeasonTimeChanged, SharedDataChanged, RegimesTimeChanged, HeroesSeasonCompletionChanged,
    HeroRankChanged, PurchasedCampaignsChanged, VersionAvailableChanged, MetaQuestsTimeChanged,
    MetaQuestsChanged, DailyBoostersTimeChanged, ImmunityBoostersTimeChanged, ShopBoostersTimeChanged, HeroInventoryChanged,
    UserStorageChanged, LiveActivitiesNotificationChanged, QuestsNotificationChanged, MetaQuestsNotificationChanged,
}
