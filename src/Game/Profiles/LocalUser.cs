using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;

namespace VL2.Profiles;

/// <summary>A profile with all that only its owner sees.</summary>
public class LocalUser : UserProfile
{
    /// <summary>Of the game server. Empty before it has let them in.</summary>
    public string authToken { get; set; } = "";

    public bool isActive => authToken != "";

    public UserFlags flags { get; set => Set(ref field, value, CallbackEventType.FlagsChanged); }

    /// <summary>When the profile was made, and what the server's clock showed at its last answer: milliseconds since 1970.</summary>
    public long createTs { get; set; }
    public long nowTs { get; set; }

    public int eloRating { get; set => Set(ref field, value, CallbackEventType.EloRatingChanged); }

    /// <summary>On how many days they have played.</summary>
    public int activeDays { get; set; }

    public int renameCost { get; set; }
    public bool chatBanned { get; set; }
    public string country { get; set; } = "";

    /// <summary>The newest version of the game that the server knows.</summary>
    public string versionAvailable { get; set => Set(ref field, value, CallbackEventType.VersionAvailableChanged); } = "";

    public CostResources resources { get; set => Set(ref field, value, CallbackEventType.ResourcesChanged); }

    public int[] availableEmotions { get; set; } = [];
    public int[] availableAvatars { get; set; } = [];
    public int[] availableAvatarBorders { get; set; } = [];
    public int[] purchasedCampaigns { get; set; } = [];

    // What waits to be shown or opened.
    public CargoTO[] cargoes { get; set; } = [];
    public DropItemResponseTO[] drops { get; set; } = [];
    public LevelUpDropTO[] levelUpCargo { get; set; } = [];
    public ChallengeBattlePassCompletionTO? battlePassCompletion { get; set; }
    public SeasonCompletionTO? seasonCompletion { get; set; }
    public HeroSeasonRatingRecalculationTO[] heroesSeasonCompletion { get; set; } = [];
    public SkillsRebalanceTO? skillsRebalance { get; set; }

    /// <summary>What is free a few times a day, and how often still.</summary>
    public PlacementDataTO[] availablePlacement { get; set; } = [];

    public BinDataRaw binDataRaw { get; } = new();
    public ProfileDefaults defaults { get; } = new();
    public ProfileFeatures features { get; } = new();

    public ProfileDailyBoosters dailyBoosters { get; } = new();
    public ProfileImmunityBoosters immunityBoosters { get; } = new();
    public ProfileUserStorage userStorage { get; } = new();
    public Dictionary<InventoryType, ProfileInventory> inventories { get; } = [];
    public ProfileForge forge { get; } = new();

    public ProfileShop shop { get; } = new();
    public ProfileOffers offers { get; } = new();
    public ProfileCinema cinema { get; } = new();

    public ProfileChallenges challenges { get; } = new();
    public ProfileQuests quests { get; } = new();
    public ProfileMetaQuests metaQuests { get; } = new();
    public ProfileLiveActivities liveActivities { get; } = new();
    public ProfileCustomRules customRules { get; } = new();
    public ProfileRegimes regimes { get; } = new();
    public ProfileStreakData streakData { get; } = new();

    /// <summary>
    /// Lets the server change something of the profile. Unless it refuses, the sections that it touches come anew, and only then the
    /// caller hears the answer. Everybody is answered exactly once.
    /// </summary>
    public void Change<T>(Action<Action<ResponseData<T>>> call, ProfileRequestMask touched, Action<ResponseData<T>>? callback = null)
        where T : ModelTO => throw new NotImplementedException();
}

[Flags]
public enum UserFlags
{
    Admin = 2,
}
