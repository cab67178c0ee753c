using VL2.Online;
using VL2.ServerApi;
using static VL2.Profiles.CallbackEventType;
using Mask = VL2.ServerApi.ProfileRequestMask;

namespace VL2.Profiles;

/// <summary>
/// Takes over what the game server says of the player. The sections come in an order in which each finds what it needs of others.
/// </summary>
internal static class ProfileAnswer
{
    private static readonly (Mask section, CallbackEventType? raises, Action<LocalUser, ProfileResponseTO> apply)[] sections =
    [
        // Who somebody is.
        (Mask.SharedData, null, (profile, answer) => profile.SetSharedData(answer.sharedData)),
        (Mask.Analytics, TestVariantChanged, (profile, answer) =>
        {
            profile.country = answer.analytics?.country?.ToLowerInvariant() ?? "";
            profile.splitTests = answer.analytics?.splitTest?.Split('|') ?? [];
        }),
        (Mask.RenamePrice, null, (profile, answer) => profile.renameCost = answer.renamePrice),
        (Mask.ActiveDays, null, (profile, answer) => profile.activeDays = answer.activeDays),
        (Mask.League, null, (profile, answer) => profile.SetLeague(answer)),
        (Mask.Avatars, AvatarBorderChanged, (profile, answer) =>
        {
            profile.SetAvatar(answer);
            profile.availableAvatars = answer.availableAvatars ?? [];
            profile.availableAvatarBorders = answer.availableAvatarBorders ?? [];
        }),
        (Mask.Defaults, null, (profile, answer) => profile.defaults.SetData(answer.defaults)),

        // What they have. Heroes look for their cards and emotions, and counters wait until the player is told of a new level or a parcel.
        (Mask.LevelUps, LevelUpDropsChanged, (profile, answer) => profile.levelUpCargo.AddRange(profile.heardNews.Add(answer.levelUps))),
        (Mask.Drops, CargoesChanged, (profile, answer) => profile.drops.AddRange(profile.heardNews.Add(answer.drops))),
        (Mask.HeroInventory, HeroInventoryChanged,
            (profile, answer) => (profile.heroInventoryOpenedItems, profile.forged) = (answer.openedItems ?? [], answer.forged ?? [])),
        (Mask.Resources, null, (profile, answer) => profile.resources = new(answer.currencies ?? [])),
        (Mask.Emotions, EmotionsChanged, (profile, answer) => profile.availableEmotions = answer.availableEmotions ?? []),
        (Mask.Skills, SkillCardsChanged, (profile, answer) =>
        {
            profile.skills.SetInfo(answer.skills);
            profile.dailyBoosters.SetData(answer.dailyBoosters);
            profile.immunityBoosters.SetData(answer.immunityBoosters);
        }),
        (Mask.Passive, PassiveSkillsChanged, (profile, answer) =>
        {
            profile.passiveSkills.SetData(answer.passive);
            (profile.passiveTier, profile.passiveTierProgress) = (answer.passiveTier, answer.passiveTierProgress);
            profile.skillsRebalance = answer.skillsRebalance;
        }),
        (Mask.Heroes | Mask.Energy, null, (profile, answer) => profile.SetHeroes(answer.heroes)),
        (Mask.Things, ThingChanged, (profile, answer) => profile.things.SetData(answer.things)),
        (Mask.PurchasedCampaigns, PurchasedCampaignsChanged, (profile, answer) => profile.purchasedCampaigns = answer.purchasedCampaigns ?? []),
        (Mask.Premium, PremiumChanged, (profile, answer) => profile.premium.SetInfo(answer.premium)),
        (Mask.Forge, ForgeChanged, (profile, answer) => profile.forge.SetData(answer.forge)),

        // What they have done. Equipment is new to those who don't remember having seen it.
        (Mask.Statistics, StatisticChanged, (profile, answer) => profile.stat.SetData(answer.stat)),
        (Mask.BinDataRaw, BinDataChanged, (profile, answer) => profile.memory.SetData(answer.binData, answer.userId)),
        (Mask.BinData, BinDataChanged, (profile, answer) =>
        {
            profile.binData.SetData(answer.data);
            profile.nextLevel = answer.nextLevel ?? [];
        }),
        (Mask.UserStorage, UserStorageChanged, (profile, answer) => profile.userStorage.SetData(answer.userStorage)),

        // What waits for them.
        (Mask.Cargoes, CargoesChanged, (profile, answer) => profile.cargoes = answer.cargoes ?? []),
        (Mask.BattlePassCompletion, null,
            (profile, answer) => profile.battlePassCompletion = answer.battlePassCompletion ?? profile.battlePassCompletion),
        (Mask.SeasonCompletion, HeroesSeasonCompletionChanged, (profile, answer) =>
        {
            profile.seasonCompletion = answer.seasonCompletion;
            profile.heroesSeasonCompletion = answer.heroesSeasonCompletion ?? [];
        }),
        (Mask.Ads, FreeUsesChanged, (profile, answer) => profile.availablePlacement = answer.availablePlacement ?? []),
        (Mask.DailyBonuses, null, (profile, answer) => profile.streakData.SetData(answer.streakData)),

        // What is going on.
        (Mask.Offers, null, (profile, answer) =>
        {
            if (profile.offers.SetInfo(answer.offers)) profile.RaiseCallback(OffersChanged);
        }),
        (Mask.Challenges, ChallengesChanged, (profile, answer) =>
        {
            profile.challenges.SetInfo(answer.challenges);
            profile.season = answer.season ?? new();
        }),
        (Mask.Regimes, RegimesChanged, (profile, answer) => profile.regimes.SetData(answer.regimes)),
    ];

    /// <summary>But for what is known better, though even old news are news.</summary>
    public static void Apply(LocalUser profile, ProfileResponseTO answer, ProfileVersions versions, int version)
    {
        if (versions.Take(Mask.None, version)) ApplyAlways(profile, answer);
        foreach (var (section, raises, apply) in sections)
        {
            if (!((Mask)answer.updateMask).Has(section) || (!OfflineAnswers.News.Has(section) && !versions.Take(section, version))) continue;
            apply(profile, answer);
            if (raises is { } change) profile.RaiseCallback(change);
        }
        if (profile.heroClientId == 0) profile.heroClientId = answer.heroClientId;
    }

    private static void ApplyAlways(LocalUser profile, ProfileResponseTO answer)
    {
        profile.SetPerson(answer);
        (profile.createTs, profile.nowTs, profile.chatBanned) = (answer.createTs, answer.nowTs, answer.chatBanned);
        (profile.flags, profile.eloRating) = ((UserFlags)answer.flags, answer.eloRating);
        profile.versionAvailable = answer.versionAvailable ?? "";
        if (profile.features.SetData(answer.features, answer.closedFeatures)) profile.RaiseCallback(FeaturesChanged);
        profile.hero90.SetData(answer.hero90);
    }
}
