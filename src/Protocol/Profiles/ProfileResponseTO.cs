using VL2.Database;

namespace VL2.ServerApi;

/// <summary>The player's profile, whole or by sections.</summary>
public sealed class ProfileResponseTO : UserInfoSocialBaseTO, IAfterRead
{
    public long updateMask;
    public int flags;
    public long createTs;
    public long nowTs;

    /// <summary>
    /// The time up to which the server still has the player's changes, in milliseconds since 1970, if it has lost newer ones. Sent only once after a
    /// loss, otherwise 0.
    /// </summary>
    public long restoredFrom;

    /// <summary>The newest version of the game that the server knows.</summary>
    public string? versionAvailable;

    /// <summary>Whether the server has no promo codes. Older servers don't send this.</summary>
    public bool hasNoCodes;
    public string? platform;
    public int gold;
    public int gems;
    public int runes;
    public int spareParts;
    public CurrencyTO[]? currencies;
    public int heroClientId;
    public HeroClientTO[]? heroes;
    public UserSkillTO[]? skills;
    public int[]? openedItems;

    /// <summary>The player's artifacts that aren't predefined, worn or not.</summary>
    public ForgedArtifact[]? forged;
    public DailyBoostersTO? dailyBoosters;
    public ImmunityBoostersTO? immunityBoosters;
    public StatisticTO? stat;
    public ThingsTO? things;
    public ProfileSocialsTO? socials;
    public CargoTO[]? cargoes;
    public DropItemResponseTO[]? drops;
    public LevelUpDropTO[]? levelUps;

    /// <summary>The rewards for the player's next level.</summary>
    public CargoTO[]? nextLevel;
    public QualificationItemTO[]? qualificationItems;
    public OffersTO? offers;
    public ChallengesTO? challenges;
    public SeasonProgressTO? season;
    public QuestsTO? quests;
    public PremiumTO? premium;
    public RegimesTO? regimes;

    /// <summary>How many seconds a battle must last today to bring rewards to a player who gives up. Older servers don't send this.</summary>
    public int spoilsAfterSeconds;
    public DefaultsTO? defaults;
    public ForgeTO? forge;
    public AdsPlacementsTO? ads;
    public int adsTest;
    public AbTO? ab;
    public SkinRaceUnitPartTO[]? skinRaceUnitParts;
    public UserItemStorageTO? userStorage;
    public BinDataTO? binData;
    public int eloRating;
    public Hero90ResponseTO? hero90;
    public PassiveTO? passive;
    public int renamePrice;
    public int activeDays;
    public int[]? availableEmotions;
    public int[]? availableAvatars;
    public int[]? availableAvatarBorders;
    public ClientDataTO? data;
    public AnalyticsTO? analytics;
    public bool rateUsV2RewardClaimed;
    public bool chatBanned;
    public SeasonCompletionTO? seasonCompletion;
    public HeroSeasonRatingRecalculationTO[]? heroesSeasonCompletion;
    public long features;
    public LockedFeatureTO[]? closedFeatures;
    public PlacementDataTO[]? availablePlacement;
    public StreakDataTO[]? streakData;
    public int[]? purchasedCampaigns;
    public SurplusTO? surplus;

    void IAfterRead.OnRead() => currencies ??= CurrencyTO.List(gold, gems, runes, spareParts);

    /// <summary>One hero of a user.</summary>
    public sealed class HeroClientTO : ModelTO
    {
        public int clientId;
        public int level;
        public int rank;
        public int heroLeagueId;
        public int rating;
        public int eloRating;

        /// <summary>The rating changes for a victory and a defeat in the next rated match. Older servers don't send them.</summary>
        public int ratingForVictory;
        public int ratingForDefeat;
        public long[]? skills;
        public int[]? emotions;
        public PassiveTreeSkills passiveSkills;
        public int talentId;
        public int skinHeroIndex;
        public int skinUnitIndex;
        public int skinBuildingIndex;
        public int[]? availableSkinHeroIndexes;
        public int[]? availableSkinUnitIndexes;
        public int[]? availableSkinBuildingIndexes;
        public StatisticTO? stat;
        public int souls;
        public BattleDailyTO? daily;
        public HeroTrophyRoadTO? trophyRoad;

        /// <summary>How many victories the hero still needs for the rank that the next level requires; 0 if none.</summary>
        public int victoriesToRank;
        public HeroInventoryTO? inventory;
        public HeroLeagueTO? heroLeague;

        /// <summary>Whether the hero would meet far stronger computer players if no people come.</summary>
        public bool meetsStronger;
    }

    /// <summary>Passive-skill choices of a hero.</summary>
    public struct PassiveTreeSkills
    {
        public Item[]? items;
        public int skillPoints;

        public struct Item
        {
            public int skillId;
            public int level;
        }
    }

    /// <summary>The bonuses for a hero's first victories of the day.</summary>
    public sealed class BattleDailyTO : ModelTO
    {
        public int type;
        public int idx;
        public int[]? steps;
        public int award;
    }

    /// <summary>Progress on a hero's trophy road.</summary>
    public sealed class HeroTrophyRoadTO : ModelTO
    {
        public RankTO[]? ranks;
        public int points;

        public struct RankTO
        {
            public StepTO[]? rewards;
            public bool hasPass;
        }

        public struct StepTO
        {
            public bool cargoFreeTaken;
            public bool cargoPassTaken;
        }
    }

    /// <summary>Special rules that a hero brings at a certain level. They help all of the player's heroes.</summary>
    public struct SharedModifierTO
    {
        public int clientId;
        public int requiredLevel;
    }

    /// <summary>One skill card of the player.</summary>
    public sealed class UserSkillTO : ModelTO
    {
        public long id;
        public int clientId;
        public int level;
        public int cards;
        public CostTO? price;
    }

    public sealed class DailyBoostersTO : ModelTO
    {
        [CountsDown] public int remainingSeconds;
        public int[]? skills;
    }

    public sealed class ImmunityBoostersTO : ModelTO
    {
        public ImmunityBoosterTO[]? boosters;

        public struct ImmunityBoosterTO
        {
            [CountsDown] public int immunitySeconds;
            public int boosterId;
        }
    }

    /// <summary>Statistics of a user or hero.</summary>
    public sealed class StatisticTO : ModelTO
    {
        public SeasonTO[]? seasons;
        public SeasonTO? total;
        public int[]? ratingDays;
        public long ratingDayTs;
        public int battlesAfterPurchase;
        public int battlesAfterAds;

        /// <summary>Statistics of one season, or of all seasons together.</summary>
        public sealed class SeasonTO : ModelTO
        {
            public int id;
            public int leagueIndex;
            public int leagueRating;

            /// <summary>The highest rating; -1 if the server doesn't send it.</summary>
            public int rating = -1;
            public long startTs;
            public long endTs;
            public VariantTO total;
            public VariantTO ratingFFA;
            public VariantTO unranked2x2;
            public VariantTO ratingFFAx2;
            public VariantTO ratingFFAx3;
            public VariantTO ratingFFAx4;
            public VariantTO domination;
            public VariantTO kingOfTheHill;

            /// <summary>Counters of one kind of battle.</summary>
            public struct VariantTO
            {
                public int gameCount;
                public int victoryCount;
                public int victorySeries;
                public int defeatSeries;
                public int hoursInBattle;
                public int playersVictorySeries;
            }
        }
    }

    /// <summary>How many adverts a player can watch at each place. This game has no adverts.</summary>
    public sealed class AdsPlacementsTO : ModelTO
    {
        public int all;
        public int slot;
        public int charge;
        public int free;
        public int battle;
        public int xmas;
        public int daily;
        public int bd_gold;
        public int bd_gems;
        public int ch_gold;
        public int ch_cards;
        public int quest;
        public int merchant;
        public int ch_tokens;
        public int ch_tokens_jester;
        public int ch_tokens_newbie;
        public int ch_tokens_knight;
        public int ch_tokens_new_year;
        public int ch_points;
        public int ch_points_jester;
        public int ch_points_newbie;
        public int ch_points_knight;
        public int ch_points_new_year;
        public int fair_item = 1;
        public int cinema;
        public int batlepass_points;
        public int ad_offer;
        public int restore_booster;
        public int cooldown_sale;
        public int skip_cooldown_sale;
        public int restore_win_streak;
        public int roulette;
    }

    /// <summary>Data about the player for analytics, such as their variant in a split test.</summary>
    public sealed class AnalyticsTO : ModelTO
    {
        public string? country = "";
        public string? splitTest = "";
        public string? paymentDays = "";
        public float revenue;
        public int logLevel = 2;
    }

    /// <summary>The match types that are offered, in three groups.</summary>
    public sealed class RegimesTO : ModelTO
    {
        public BattleModeItemTO[]? group2 = [Active(1), Active(2), Active(3), Active(4), Active(5)];
        public BattleModeItemTO[]? group3 = [Active(11, 1), Active(11, 2), Active(11, 3), Active(11, 4)];
        public BattleModeItemTO[]? group4 = [Active(15)];

        private static BattleModeItemTO Active(int clientId, int customId = 0) => new() { clientId = clientId, customId = customId, isActive = true };

        public struct BattleModeItemTO
        {
            public int clientId;
            [CountsDown] public long seconds;
            public bool isActive;
            public int customId;
            public bool highlight;
            public bool dailyMode;
        }
    }

    /// <summary>Quest counters.</summary>
    public sealed class QuestsTO : ModelTO
    {
        public int readyCount;
        public int progress;
        public int maxProgress;
        public int chestId;
    }

    /// <summary>Settings for players who haven't chosen them.</summary>
    public sealed class DefaultsTO : ModelTO
    {
        public bool vibrationOn;

        /// <summary>Whether the server has set <see cref="vibrationOn"/>. Older servers don't set it.</summary>
        public bool isMeant;
    }

    public sealed class PremiumTO : ModelTO
    {
        public bool hadPremium;
        [CountsDown] public int secs;
        public float chestsGoldFactor;

        /// <summary>The number of additional quests each day.</summary>
        public int dailyQuests;

        /// <summary>All rewards from premium since it began.</summary>
        public CargoTO[]? brought;
    }

    public sealed class SkinRaceUnitPartTO : ModelTO
    {
        public int raceId;
        public int skinIndex;
        public int parts;
        public int partsMax;
    }

    /// <summary>Passive-skill tree of the account.</summary>
    public sealed class PassiveTO : ModelTO
    {
        public int[]? skills;
        public int[]? awardsAcquired;
        public int level;
        public int runesUsed;
        public int goldUsed;
        public int runesMax;
        public int resetPrice;
    }

    /// <summary>How often a hero can still play.</summary>
    public sealed class ChargesTO : ModelTO
    {
        public int count;
        public int countMax;
        public int sec;
        public int secMax;
        public int secUnlim;
    }

    /// <summary>One reward of a trophy road.</summary>
    public sealed class TrophyRoadRewardTO : ModelTO
    {
        public int level;
        public int id;
        public bool unlocked;
        public bool claimed;
    }

    /// <summary>The state of the player's forge, such as its level and its current work.</summary>
    public class ForgeTO : ModelTO
    {
        public int level;
        public int glyphs;
        public int[]? shards;

        /// <summary>The number of places for artifacts that no hero wears, and the gold that one more place costs.</summary>
        public int places;
        public int nextPlacePrice;
        public BuildingArtifactTO? buildingArtifact;
        public ArtifactItemTO? readyArtifact;

        /// <summary>The chest that the smith improves, until the player opens it; null if there is none.</summary>
        public ChestUpgradeTO? leftChest;

        public sealed class ChestUpgradeTO : ModelTO
        {
            public int readySeconds;
        }

        /// <summary>The artifact being made.</summary>
        public sealed class BuildingArtifactTO : ModelTO
        {
            public int rarity;
            public int type;
            public int buildEndSeconds;
        }
    }

    /// <summary>A part of the game that opens later.</summary>
    public struct LockedFeatureTO
    {
        /// <summary>
        /// Nobody waits for more matches than this. The owner of the server has closed such a part for good, and the game doesn't speak of it.
        /// </summary>
        public const int LongestWait = 10_000;

        /// <summary>
        /// After so many matches, players see everything that only appears together with a part, even if the part itself opens later or never.
        /// </summary>
        public const int MatchesToKnowAll = 40;

        public int clientId;
        public int matchesLeft;

        /// <summary>Whether the part opens at once while the player's own server is open to friends.</summary>
        public bool opensForFriends;
    }

    public sealed class PlacementDataTO : ModelTO
    {
        public string? name;
        public int countRemaining;
        public CargoTO[]? cargoes;
    }
}
