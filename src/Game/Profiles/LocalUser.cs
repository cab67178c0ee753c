using KX;
using KX.Engine;
using VL2.Database;
using VL2.Online;
using VL2.ServerApi;
using static VL2.Profiles.CallbackEventType;
using static VL2.ServerApi.ProfileResponseTO;

namespace VL2.Profiles;

/// <summary>A profile with all that only its owner sees. It follows the answers of the game server.</summary>
public abstract class LocalUser : UserProfile
{
    private readonly ProfileVersions versions = new();
    private readonly ProfileRefresh refresh;
    private readonly ProfileTicks ticks;

    protected LocalUser()
    {
        refresh = new(this);
        ticks = new(this);
        whole = new(this);
        (memory, userStorage, binData) = (new(binDataRaw, refresh),
            new(binDataRaw, () => heroes.SelectMany(hero => hero.heroInventory.toldWorn)), new(binDataRaw, () => serverUserId));
        binDataRaw.Changed += _ => RaiseCallback(BinDataChanged);
    }

    internal WholeProfile whole { get; }

    /// <summary>When the server has made the profile: milliseconds since 1970.</summary>
    public long createTs { get; internal set; }

    /// <summary>What the server's clock showed at its last answer.</summary>
    public long nowTs { get; internal set; }

    /// <summary>A newer version of the game than this one; null if the server knows of none.</summary>
    public ProductVersion? versionAvailable
    {
        get;
        internal set => Set(ref field, value?.number > ProductInfo.VERSION.number ? value : null, VersionAvailableChanged);
    }

    /// <summary>Whether there are codes on the player's server that bring something.</summary>
    public bool hasCodes { get; internal set; } = true;

    public int eloRating { get; internal set; }

    /// <summary>On how many days the player has played.</summary>
    public int activeDays { get; internal set; }

    public int renameCost { get; internal set; }

    /// <summary>Whether gamepads are felt as long as the player hasn't chosen that.</summary>
    public bool feelsGamepads { get; internal set; } = true;
    public bool chatBanned { get; internal set; }

    /// <summary>In which tries of something new the player takes part.</summary>
    public string[] splitTests { get; internal set; } = [];

    public CostResources resources { get; internal set => Set(ref field, value, ResourcesChanged); }
    public ProfileFeatures features { get; } = new();

    // What the player has.
    public int[] availableEmotions { get; internal set => Set(ref field, value, EmotionsChanged); } = [];
    public int[] availableAvatars { get; internal set => Set(ref field, value, AvatarBorderChanged); } = [];
    public int[] availableAvatarBorders { get; internal set => Set(ref field, value, AvatarBorderChanged); } = [];

    /// <summary>Pieces of looks for soldiers of which the player hasn't found all.</summary>
    public SkinRaceUnitPartTO[] skinParts { get; internal set => Set(ref field, value, HeroesChanged); } = [];
    public int[] purchasedCampaigns { get; internal set; } = [];

    /// <summary>Which rewards in the <see cref="ServerTables"/> bring only gold, since the player has no use for them any more.</summary>
    public SurplusTO surplus { get; private set; } = new();
    public ProfileDailyBoosters dailyBoosters { get; } = new();
    public ProfileImmunityBoosters immunityBoosters { get; } = new();
    public ProfileUserStorage userStorage { get; }

    /// <summary>Kinds of equipment that the player has ever had.</summary>
    public int[] heroInventoryOpenedItems
    {
        get => field ?? [];
        internal set
        {
            if (field != null) newGear.UnionWith(value.Except(field)); // what the game hears first was there before
            Set(ref field, value, HeroInventoryChanged);
        }
    }

    /// <summary>Kinds of equipment that have just come for the first time, until the player has seen them.</summary>
    public HashSet<int> newGear { get; } = [];

    /// <summary>What the player has made in their forge, worn or not.</summary>
    public ForgedArtifact[] forged { get; internal set => Set(ref field, value, HeroInventoryChanged); } = [];
    public ProfileForge forge { get; } = new();

    // What the player has done.

    /// <summary>Heroes whose first battles for the rating aren't all fought.</summary>
    public QualificationItemTO[] qualifications { get; internal set => Set(ref field, value, HeroesChanged); } = [];
    public BinDataRaw binDataRaw { get; } = new();
    internal BinDataSync memory { get; }
    public BinData binData { get; }

    // Gifts that have come by themselves. Whoever shows one to the player takes it out, and tells the server when they have seen it.
    public List<DropItemResponseTO> drops { get; } = [];
    public List<LevelUpDropTO> levelUpCargo { get; } = [];
    internal HeardNews heardNews { get; } = new();

    /// <summary>How the last season has ended. The server tells it until it hears that the player has seen it.</summary>
    public SeasonCompletionTO? seasonCompletion { get; internal set => Set(ref field, value, HeroesSeasonCompletionChanged); }
    public HeroSeasonRatingRecalculationTO[] heroesSeasonCompletion
    {
        get;
        internal set => Set(ref field, value, HeroesSeasonCompletionChanged);
    } = [];

    /// <summary>Chests and parcels that wait to be opened.</summary>
    public CargoTO[] cargoes { get; internal set => Set(ref field, value, CargoesChanged); } = [];

    /// <summary>What the player's next level will bring.</summary>
    public CargoTO[] nextLevel { get; internal set; } = [];

    /// <summary>What is free a few times a day, and how often it still is.</summary>
    public PlacementDataTO[] availablePlacement { get; internal set => Set(ref field, value, FreeUsesChanged); } = [];

    // What is there to buy.
    public ProfileShop shop { get; } = new();
    public ProfileOffers offers { get; } = new();

    // What is going on.
    public ProfileChallenges challenges { get; } = new();
    public ProfileHeroEvent heroEvent { get; } = new();

    /// <summary>How far the player is on the roads of the season.</summary>
    public SeasonProgressTO season { get; internal set => Set(ref field, value, ChallengesChanged); } = new();
    public QuestsService quests { get; } = new();
    public ProfileMetaQuests metaQuests { get; } = new();
    public ProfileRegimes regimes { get; } = new();

    /// <summary>How many seconds a battle has to last to bring something to a player who gives up, today.</summary>
    public int spoilsAfterSeconds { get; internal set; }
    public ProfileStreakData streakData { get; } = new();
    public ProfileRoulette roulette { get; } = new();
    public ProfileMine mine { get; } = new();

    /// <inheritdoc cref="Online.IPlatform.version"/>
    public int version => versions.known;

    /// <summary>Takes over who plays from a server that has just been reached.</summary>
    /// <inheritdoc cref="SetInfo(ProfileResponseTO, int)"/>
    public void Begin(ProfileResponseTO answer, int version)
    {
        var before = serverUserId;
        versions.Forget();
        SetInfo(answer, version);
        if (serverUserId == before) return;
        foreach (var hero in heroes) hero.heroInventory.Reset(); // nobody goes on with what somebody else has packed
    }

    /// <summary>Takes over an answer of the game server: all of it, or the sections that were asked for.</summary>
    /// <param name="version">The version of the player, as the server counts it.</param>
    public void SetInfo(ProfileResponseTO answer, int version = 0)
    {
        ticks.CatchUp();
        ProfileAnswer.Apply(this, answer, versions, version);
        if (answer.restoredFrom > 0) LossNotice.instance.Show(answer.restoredFrom);
        if (answer.updateMask != (long)ProfileRequestMask.Full) return;
        if (version >= versions.known) whole.OnCome();
        versions.Know(version);
    }

    /// <summary>Takes over what has changed with a call, or before it.</summary>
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
        versions.Know(version);
        if ((changes.profile?.updateMask & ~(long)ProfileRequestMask.BinDataRaw) > 0) whole.OnChanged(); // the rest only notes what they have seen
    }

    /// <summary>Takes over offers that came with another answer.</summary>
    public void AddOffersForActivation(OffersTO news)
    {
        if (offers.Add(news)) RaiseCallback(OffersChanged);
    }

    /// <summary>Lets time pass, in every frame.</summary>
    public void Update() => ticks.Update();

    /// <summary>Asks the server for some sections anew. The caller is told even if it doesn't answer.</summary>
    public void Refresh(ProfileRequestMask sections, Action? callback = null) => refresh.Ask(sections, callback);

    public bool HasAnySplitTest(params ReadOnlySpan<string> names) => splitTests.AsSpan().ContainsAny(names);

    // What comes with calls of its own.

    public void SetShop(FairDataTO data, int version = 0)
    {
        Set(shop, data, version, ShopChanged, OffersChanged);
        offers.SetData(shop.GetProducts(ShopPlace.Offers));
    }

    public void SetRoulette(RouletteResponseTO data, int version = 0) => Set(roulette, data, version, RouletteChanged);

    public void SetMines(MinesTO data, int version = 0) => Set(mine, data.mines?.FirstOrDefault(), version, MinesChanged, ShopChanged);

    public void SetEvents(ChallengesResponseTO.ChallengeItemTO[] events, int version = 0) => Set(challenges, events, version, ChallengesChanged);

    public void SetQuests(QuestsResponseTO data, int version = 0) => Set(quests, data, version, QuestsChanged);

    public void SetMetaQuests(MetaQuestsTO data, int version = 0) => Set(metaQuests, data, version, MetaQuestsChanged);

    /// <summary>Takes over which rewards bring only gold. What shows any road has to look anew.</summary>
    internal void SetSurplus(SurplusTO surplus)
    {
        if (!RecordNews.IsNews(this.surplus, surplus)) return;
        this.surplus = surplus;
        foreach (var road in new[] { HeroesChanged, PassiveSkillsChanged, ChallengesChanged, BinDataChanged }) RaiseCallback(road);
    }

    /// <param name="changes">The changes that listeners are told if the answer is news. The first stands for the section.</param>
    private void Set<T>(ISetInfo<T> section, T info, int version, params ReadOnlySpan<CallbackEventType> changes)
    {
        if (!versions.Take(changes[0], version)) return;
        ticks.CatchUp();
        if (!section.SetInfo(info)) return;
        foreach (var change in changes) RaiseCallback(change);
    }
}
