using VL2.Quests;
using VL2.ServerApi;
using static VL2.Profiles.CallbackEventType;
using static VL2.ServerApi.ProfileResponseTO;

namespace VL2.Profiles;

/// <summary>A profile with all that only its owner sees. It follows the answers of the game server.</summary>
public abstract class LocalUser : UserProfile
{
    private readonly ProfileRefresh refresh;
    private readonly ProfileTicks ticks;

    protected LocalUser()
    {
        (refresh, ticks) = (new(this), new(this));
        (memory, userStorage, binData) = (new(binDataRaw, refresh), new(binDataRaw), new(binDataRaw));
        binDataRaw.Changed += _ => RaiseCallback(BinDataChanged);
    }

    public UserFlags flags { get; internal set => Set(ref field, value, FlagsChanged); }

    /// <summary>When the server has made the profile: milliseconds since 1970.</summary>
    public long createTs { get; internal set; }

    /// <summary>What the server's clock showed at its last answer.</summary>
    public long nowTs { get; internal set; }

    public int eloRating { get; internal set => Set(ref field, value, EloRatingChanged); }

    /// <summary>On how many days they have played.</summary>
    public int activeDays { get; internal set; }

    public int renameCost { get; internal set; }
    public bool chatBanned { get; internal set; }
    public string country { get; internal set; } = "";

    /// <summary>In which tries of something new the player takes part.</summary>
    public string[] splitTests { get; internal set; } = [];

    /// <summary>Skill cards are used up by playing.</summary>
    public bool isBoostersActive => HasAnySplitTest("st80051.a");

    /// <summary>The newest version of the game that the server knows.</summary>
    public string versionAvailable { get; internal set => Set(ref field, value, VersionAvailableChanged); } = "";

    public CostResources resources { get; internal set => Set(ref field, value, ResourcesChanged); }
    public ProfileFeatures features { get; } = new();
    public ProfileDefaults defaults { get; } = new();

    // What the player has.
    public int[] availableEmotions { get; internal set; } = [];
    public int[] availableAvatars { get; internal set; } = [];
    public int[] availableAvatarBorders { get; internal set; } = [];
    public int[] purchasedCampaigns { get; internal set; } = [];
    public ProfileDailyBoosters dailyBoosters { get; } = new();
    public ProfileImmunityBoosters immunityBoosters { get; } = new();
    public ProfileUserStorage userStorage { get; }

    /// <summary>Kinds of equipment that the player has ever had.</summary>
    public int[] heroInventoryOpenedItems { get; internal set; } = [];
    public ProfileForge forge { get; } = new();

    // What the player has done.
    public BinDataRaw binDataRaw { get; } = new();
    internal BinDataSync memory { get; }
    public BinData binData { get; }

    // News that the server tells only once. Whoever has shown them to the player takes them out.
    public List<DropItemResponseTO> drops { get; } = [];
    public List<LevelUpDropTO> levelUpCargo { get; } = [];
    public ChallengeBattlePassCompletionTO? battlePassCompletion { get; set; }
    public SeasonCompletionTO? seasonCompletion { get; set; }
    public List<HeroSeasonRatingRecalculationTO> heroesSeasonCompletion { get; } = [];
    public SkillsRebalanceTO? skillsRebalance { get; internal set; }

    /// <summary>Chests and parcels that wait to be opened.</summary>
    public CargoTO[] cargoes { get; internal set; } = [];

    /// <summary>What is free a few times a day, and how often still.</summary>
    public PlacementDataTO[] availablePlacement { get; internal set; } = [];

    // What is there to buy.
    public ProfileShop shop { get; } = new();
    public ProfileOffers offers { get; } = new();

    // What is going on.
    public ProfileChallenges challenges { get; } = new();
    public QuestsService quests { get; } = new();
    public ProfileMetaQuests metaQuests { get; } = new();
    public ProfileLiveActivities liveActivities { get; } = new();
    public ProfileCustomRules customRules { get; } = new();
    public ProfileRegimes regimes { get; } = new();
    public ProfileStreakData streakData { get; } = new();
    public Hero90 hero90 { get; } = new();

    /// <summary>Takes over an answer of the game server: all of it, or the sections that were asked for.</summary>
    public void SetInfo(ProfileResponseTO answer)
    {
        ticks.CatchUp();
        ProfileAnswer.Apply(this, answer);
    }

    /// <summary>Takes over offers that came with another answer.</summary>
    public void AddOffersForActivation(OffersTO news)
    {
        if (offers.Add(news)) RaiseCallback(OffersChanged);
    }

    /// <summary>Lets time pass, in every frame.</summary>
    public void Update() => ticks.Update();

    /// <summary>
    /// Lets the server change something of the profile. Unless it refuses, the sections that it touches come anew, and only then the
    /// caller hears the answer. Everybody is answered exactly once.
    /// </summary>
    public void Change<T>(Action<Action<ResponseData<T>>> call, ProfileRequestMask touched, Action<ResponseData<T>>? callback = null)
        => call(answer =>
        {
            if (!answer.WithError())
            {
                Refresh(touched, () => callback?.Invoke(answer));
                return;
            }
            callback?.Invoke(answer);
            // The answer is lost, but the server may have done it all the same.
            if (answer.error!.code is ErrorCode.TIMEOUT or ErrorCode.TRANSPORT_ERROR) Refresh(touched);
        });

    /// <summary>Asks the server for some sections anew. The caller is told even if it doesn't answer.</summary>
    public void Refresh(ProfileRequestMask sections, Action? callback = null) => refresh.Ask(sections, callback);

    public bool HasAnySplitTest(params ReadOnlySpan<string> names) => splitTests.AsSpan().ContainsAny(names);

    // What comes with calls of its own.

    public void SetShop(FairDataTO data) => Set(() => shop.SetInfo(data), ShopChanged);

    public void SetUserShop(UserShopTO data)
    {
        shop.products = data;
        RaiseCallback(ShopChanged);
        Set(() => offers.SetData(data.offers), OffersChanged);
    }

    public void SetCustomRules(CustomRulesResponseTO data) => Set(() => customRules.SetInfo(data), CustomRulesChanged);

    public void SetLiveActivities(LiveActivityTOS data) => Set(() => liveActivities.SetData(data), LiveActivitiesChanged);

    public void SetQuests(QuestsResponseTO data) => Set(() => quests.SetData(data), QuestsChanged);

    public void SetMetaQuests(MetaQuestsTO data) => Set(() => metaQuests.SetData(data), MetaQuestsChanged);

    private void Set(Action apply, CallbackEventType changed)
    {
        ticks.CatchUp();
        apply();
        RaiseCallback(changed);
    }
}

[Flags]
public enum UserFlags
{
    Admin = 2,
}
