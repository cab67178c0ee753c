using KX;
using KX.Engine;
using VL2.Database;
using VL2.Online;
using VL2.ServerApi;
using static VL2.Profiles.CallbackEventType;
using static VL2.ServerApi.ProfileResponseTO;

namespace VL2.Profiles;

/// <summary>A profile with the parts that only its owner sees. It is updated by the game server's answers.</summary>
public abstract class LocalUser : UserProfile
{
    private readonly ProfileVersions versions = new();
    private readonly ProfileRefresh refresh;
    private readonly ProfileCountdowns countdowns;

    protected LocalUser()
    {
        refresh = new(this);
        countdowns = new(this);
        fullRefresh = new(this);
        (memory, userStorage, binData) = (new(binDataRaw, refresh),
            new(binDataRaw, () => heroes.SelectMany(hero => hero.heroInventory.confirmedWorn)), new(binDataRaw, () => serverUserId));
        binDataRaw.Changed += _ => RaiseCallback(BinDataChanged);
    }

    internal FullProfileRefresh fullRefresh { get; }

    /// <summary>When the server created the profile, in milliseconds since 1970.</summary>
    public long createTs { get; internal set; }

    /// <summary>The server's time when it last sent profile data, in milliseconds since 1970.</summary>
    public long nowTs { get; internal set; }

    /// <summary>The newest version of the game; null if this one is up to date.</summary>
    public ProductVersion? versionAvailable
    {
        get;
        internal set => Set(ref field, value?.number > ProductInfo.ReleaseNumber ? value : null, VersionAvailableChanged);
    }

    /// <summary>Whether the player's server has promotion codes.</summary>
    public bool hasCodes { get; internal set; } = true;

    public int eloRating { get; internal set; }

    /// <summary>The number of days on which the player has played.</summary>
    public int activeDays { get; internal set; }

    public int renameCost { get; internal set; }

    /// <summary>Whether gamepads vibrate by default, until the player changes the setting.</summary>
    public bool gamepadsVibrate { get; internal set; } = true;
    public bool chatBanned { get; internal set; }

    /// <summary>The player's groups in A/B tests.</summary>
    public string[] splitTests { get; internal set; } = [];

    public CostResources resources { get; internal set => Set(ref field, value, ResourcesChanged); }
    public ProfileFeatures features { get; } = new();

    // Possessions.
    public int[] availableEmotions { get; internal set => Set(ref field, value, EmotionsChanged); } = [];
    public int[] availableAvatars { get; internal set => Set(ref field, value, AvatarBorderChanged); } = [];
    public int[] availableAvatarBorders { get; internal set => Set(ref field, value, AvatarBorderChanged); } = [];

    /// <summary>The parts that the player has collected of incomplete soldier skins.</summary>
    public SkinRaceUnitPartTO[] skinParts { get; internal set => Set(ref field, value, HeroesChanged); } = [];
    public int[] purchasedCampaigns { get; internal set; } = [];

    /// <summary>Things that the player can't use any more, and the gold that replaces them in rewards.</summary>
    public SurplusTO surplus { get; private set; } = new();
    public ProfileDailyBoosters dailyBoosters { get; } = new();
    public ProfileImmunityBoosters immunityBoosters { get; } = new();
    public ProfileUserStorage userStorage { get; }

    /// <summary>Types of equipment that the player has ever had.</summary>
    public int[] heroInventoryOpenedItems
    {
        get => field ?? [];
        internal set
        {
            if (field != null) newGear.UnionWith(value.Except(field)); // the equipment in the first answer doesn't count as new
            Set(ref field, value, HeroInventoryChanged);
        }
    }

    /// <summary>Types of equipment that the player has received for the first time and not seen yet.</summary>
    public HashSet<int> newGear { get; } = [];

    /// <summary>The items that the player has forged, worn or not.</summary>
    public ForgedArtifact[] forged { get; internal set => Set(ref field, value, HeroInventoryChanged); } = [];
    public ProfileForge forge { get; } = new();

    // Progress.

    /// <summary>Heroes with unfinished qualification battles.</summary>
    public QualificationItemTO[] qualifications { get; internal set => Set(ref field, value, HeroesChanged); } = [];
    public BinDataRaw binDataRaw { get; } = new();
    internal StoredValuesSync memory { get; }
    public BinData binData { get; }

    // Rewards that the server has granted by itself, for example for a new level. The code that announces a reward removes it from these lists, and
    // reports to the server that the player has seen it.
    public List<DropItemResponseTO> drops { get; } = [];
    public List<LevelUpDropTO> levelUpCargo { get; } = [];
    internal NewsDeduplicator newsDeduplicator { get; } = new();

    /// <summary>The result of the last season. The server repeats it until it knows that the player has seen it.</summary>
    public SeasonCompletionTO? seasonCompletion { get; internal set => Set(ref field, value, HeroesSeasonCompletionChanged); }
    public HeroSeasonRatingRecalculationTO[] heroesSeasonCompletion
    {
        get;
        internal set => Set(ref field, value, HeroesSeasonCompletionChanged);
    } = [];

    /// <summary>Unopened chests.</summary>
    public CargoTO[] cargoes { get; internal set => Set(ref field, value, CargoesChanged); } = [];

    /// <summary>The rewards of the player's next level.</summary>
    public CargoTO[] nextLevel { get; internal set; } = [];

    /// <summary>Small gifts and aids, and how often the player can still get each of them for free.</summary>
    public PlacementDataTO[] availablePlacement { get; internal set => Set(ref field, value, FreeUsesChanged); } = [];

    // The shop.
    public ProfileShop shop { get; } = new();
    public ProfileOffers offers { get; } = new();

    // Events.
    public ProfileChallenges challenges { get; } = new();
    public ProfileHeroEvent heroEvent { get; } = new();

    /// <summary>The player's progress on the season's reward tracks.</summary>
    public SeasonProgressTO season { get; internal set => Set(ref field, value, ChallengesChanged); } = new();
    public ProfileQuests quests { get; } = new();
    public ProfileMetaQuests metaQuests { get; } = new();
    public ProfileRegimes regimes { get; } = new();

    /// <summary>The number of seconds that a battle must last today to bring a reward to a player who gives up.</summary>
    public int minSecondsForReward { get; internal set; }
    public ProfileStreakData streakData { get; } = new();
    public ProfileRoulette roulette { get; } = new();
    public ProfileMine mine { get; } = new();

    /// <inheritdoc cref="Online.IPlatform.version"/>
    public int version => versions.known;

    /// <summary>Applies the profile after a login.</summary>
    /// <inheritdoc cref="SetInfo(ProfileResponseTO, int)"/>
    public void Begin(ProfileResponseTO response, int version)
    {
        var before = serverUserId;
        versions.Forget();
        SetInfo(response, version);
        if (serverUserId == before) return;
        foreach (var hero in heroes) hero.heroInventory.Reset(); // unsaved changes of the bags belong to the previous player
    }

    /// <summary>Applies an answer of the game server, which contains the whole profile or some sections.</summary>
    /// <param name="version">The version of the profile, as counted by the server.</param>
    public void SetInfo(ProfileResponseTO response, int version = 0)
    {
        countdowns.CatchUp();
        ProfileUpdater.Apply(this, response, versions, version);
        if (response.restoredFrom > 0) DataLossNotice.instance.Show(response.restoredFrom);
        if (response.updateMask != (long)ProfileRequestMask.Full) return;
        if (version >= versions.known) fullRefresh.OnReceived();
        versions.RaiseTo(version);
    }

    /// <summary>Applies the changes that come with the answer to any call.</summary>
    /// <inheritdoc cref="SetInfo(ProfileResponseTO, int)"/>
    public void SetChanges(ChangesTO changes, int version)
    {
        if (changes.profile is { } profile) SetInfo(profile, version);
        if (changes.fair is { } fair) SetShop(fair, version);
        if (changes.roulette is { } roulette) SetRoulette(roulette, version);
        if (changes.mines is { } mines) SetMines(mines, version);
        if (changes.events is { } events) SetEvents(events, version);
        if (changes.quests is { } quests) SetQuests(quests, version);
        if (changes.tasks is { } tasks) SetMetaQuests(tasks, version);
        versions.RaiseTo(version);
        // no full request if only BinDataRaw changed
        if ((changes.profile?.updateMask & ~(long)ProfileRequestMask.BinDataRaw) > 0) fullRefresh.OnChanged();
    }

    /// <summary>Adds offers that were part of the answer to another call.</summary>
    public void AddOffersForActivation(OffersTO news)
    {
        if (offers.Add(news)) RaiseCallback(OffersChanged);
    }

    /// <summary>Updates the countdowns. Called in every frame.</summary>
    public void Update() => countdowns.Update();

    /// <summary>Requests some sections from the server again. The callback is called even if the server doesn't answer.</summary>
    public void Refresh(ProfileRequestMask sections, Action? callback = null) => refresh.Ask(sections, callback);

    public bool HasAnySplitTest(params ReadOnlySpan<string> names) => splitTests.AsSpan().ContainsAny(names);

    // Sections with calls of their own.

    public void SetShop(FairDataTO data, int version = 0)
    {
        Set(shop, data, version, ShopChanged, OffersChanged);
        offers.SetData(shop.GetProducts(MarketSection.Offers));
    }

    public void SetRoulette(RouletteResponseTO data, int version = 0) => Set(roulette, data, version, RouletteChanged);

    public void SetMines(MinesTO data, int version = 0) => Set(mine, data.mines?.FirstOrDefault(), version, MinesChanged, ShopChanged);

    public void SetEvents(ChallengesResponseTO.ChallengeItemTO[] events, int version = 0) => Set(challenges, events, version, ChallengesChanged);

    public void SetQuests(QuestsResponseTO data, int version = 0) => Set(quests, data, version, QuestsChanged);

    public void SetMetaQuests(MetaQuestsTO data, int version = 0) => Set(metaQuests, data, version, MetaQuestsChanged);

    /// <summary>Sets which rewards are replaced by gold. Raises the events of all reward tracks, because they show these rewards.</summary>
    internal void SetSurplus(SurplusTO surplus)
    {
        if (!DeepComparison.HasChanged(this.surplus, surplus)) return;
        this.surplus = surplus;
        foreach (var road in new[] { HeroesChanged, PassiveSkillsChanged, ChallengesChanged, BinDataChanged }) RaiseCallback(road);
    }

    /// <param name="changes">The events to raise if the data has changed. The first one also identifies the section.</param>
    private void Set<T>(ISetInfo<T> section, T info, int version, params ReadOnlySpan<CallbackEventType> changes)
    {
        if (!versions.Take(changes[0], version)) return;
        countdowns.CatchUp();
        if (!section.SetInfo(info)) return;
        foreach (var change in changes) RaiseCallback(change);
    }
}
