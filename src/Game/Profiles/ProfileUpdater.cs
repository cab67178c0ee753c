using KX.Engine;
using VL2.Online;
using VL2.ServerApi;
using static VL2.Profiles.CallbackEventType;
using static VL2.ServerApi.DeepComparison;
using Mask = VL2.ServerApi.ProfileRequestMask;

namespace VL2.Profiles;

/// <summary>
/// Applies the sections of the profile that the game server sends. Their order matters, because some of them need the data of earlier ones.
/// </summary>
internal static class ProfileUpdater
{
    private static readonly Section[] sections =
    [
        // The person.
        new(Mask.SharedData, (profile, response) => profile.SetSharedData(response.sharedData)),
        new(Mask.Socials, SocialsChanged, (profile, response) => profile.socials.SetInfo(response.socials)),
        new(Mask.Analytics, (profile, response) => profile.splitTests = response.analytics?.splitTest?.Split('|') ?? []),
        new(Mask.Defaults, (profile, response) => profile.gamepadsVibrate = response.defaults is not { isMeant: true, vibrationOn: false }),
        new(Mask.RenamePrice, (profile, response) => profile.renameCost = response.renamePrice),
        new(Mask.ActiveDays, (profile, response) => profile.activeDays = response.activeDays),
        new(Mask.League, (profile, response) => profile.SetLeague(response)),
        new(Mask.Avatars, (profile, response) =>
        {
            profile.SetAvatar(response);
            profile.availableAvatars = response.availableAvatars ?? [];
            profile.availableAvatarBorders = response.availableAvatarBorders ?? [];
        }),

        // Possessions. New levels and drops come before the resources, so that the counters can leave out these rewards until the player has seen
        // them.
        new(Mask.LevelUps, LevelUpDropsChanged, (profile, response) => profile.newsDeduplicator.Add(response.levelUps, profile.levelUpCargo)),
        new(Mask.Drops, CargoesChanged, (profile, response) => profile.newsDeduplicator.Add(response.drops, profile.drops)),
        new(Mask.HeroInventory, (profile, response) =>
        {
            profile.heroInventoryOpenedItems = response.openedItems ?? [];
            profile.forged = response.forged ?? [];
        }),
        new(Mask.Resources, (profile, response) => profile.resources = new(response.currencies ?? [])),
        new(Mask.Emotions, (profile, response) => profile.availableEmotions = response.availableEmotions ?? []),
        new(Mask.Skills, SkillCardsChanged, (profile, response) => profile.skills.SetInfo(response.skills)
            | profile.dailyBoosters.SetInfo(response.dailyBoosters) | profile.immunityBoosters.SetInfo(response.immunityBoosters)),
        new(Mask.Passive, PassiveSkillsChanged, (profile, response) =>
        {
            profile.SetTier(response);
            return profile.passiveSkills.SetInfo(response.passive);
        }),
        new(Mask.Heroes | Mask.Energy, (profile, response) => profile.SetHeroes(response.heroes)),
        new(Mask.QualificationItems, (profile, response) => profile.qualifications = response.qualificationItems ?? []),
        new(Mask.Skins, (profile, response) => profile.skinParts = response.skinRaceUnitParts ?? []),
        new(Mask.Things, ThingChanged, (profile, response) => profile.things.SetInfo(response.things)),
        new(Mask.PurchasedCampaigns, (profile, response) => profile.purchasedCampaigns = response.purchasedCampaigns ?? []),
        new(Mask.Premium, PremiumChanged, (profile, response) => profile.premium.SetInfo(response.premium)),
        new(Mask.Forge, ForgeChanged, (profile, response) => profile.forge.SetInfo(response.forge)),
        new(Mask.Surplus, (profile, response) => profile.SetSurplus(response.surplus ?? new())),

        // Progress. BinDataRaw comes before UserStorage, because it contains how many items in that storage are new to the player.
        new(Mask.Statistics, StatisticChanged, (profile, response) => profile.stat.SetInfo(response.stat)),
        new(Mask.BinDataRaw, BinDataChanged, (profile, response) => profile.memory.SetData(response.binData, response.userId)),
        new(Mask.BinData, BinDataChanged, (profile, response) =>
        {
            profile.nextLevel = response.nextLevel ?? [];
            return profile.binData.SetInfo(response.data);
        }),
        new(Mask.UserStorage, UserStorageChanged, (profile, response) =>
        {
            var hasChanged = HasChanged(profile.userStorage.items, response.userStorage?.items ?? []);
            profile.userStorage.SetData(response.userStorage);
            return hasChanged;
        }),

        // Waiting rewards.
        new(Mask.Cargoes, (profile, response) => profile.cargoes = response.cargoes ?? []),
        new(Mask.SeasonCompletion, (profile, response) =>
        {
            profile.seasonCompletion = response.seasonCompletion;
            profile.heroesSeasonCompletion = response.heroesSeasonCompletion ?? [];
        }),
        new(Mask.Ads, (profile, response) => profile.availablePlacement = response.availablePlacement ?? []),
        new(Mask.DailyBonuses, (profile, response) => profile.streakData.SetData(response.streakData)),

        // Events and offers.
        new(Mask.Offers, OffersChanged, (profile, response) => profile.offers.SetInfo(response.offers)),
        new(Mask.Challenges, ChallengesChanged, (profile, response) =>
        {
            profile.season = response.season ?? new();
            return profile.challenges.SetInfo(response.challenges) | profile.heroEvent.SetInfo(response.hero90);
        }),
        new(Mask.Regimes, RegimesChanged, (profile, response) =>
        {
            profile.minSecondsForReward = response.spoilsAfterSeconds;
            return profile.regimes.SetInfo(response.regimes);
        }),
    ];

    /// <summary>
    /// Applies the received sections, except those for which newer data is already known. New rewards and levels are always applied, even if the
    /// answer is old.
    /// </summary>
    public static void Apply(LocalUser profile, ProfileResponseTO response, ProfileVersions versions, int version)
    {
        if (versions.Take(Mask.None, version)) ApplyAlways(profile, response);
        foreach (var section in sections)
            if (((Mask)response.updateMask).Has(section.mask) && (OfflineResponses.News.Has(section.mask) || versions.Take(section.mask, version)))
                section.apply(profile, response);
        if (profile.heroClientId == 0) profile.heroClientId = response.heroClientId;
    }

    private static void ApplyAlways(LocalUser profile, ProfileResponseTO response)
    {
        profile.SetPerson(response);
        profile.createTs = response.createTs;
        profile.nowTs = response.nowTs;
        profile.chatBanned = response.chatBanned;
        profile.versionAvailable = ProductVersion.Read(response.versionAvailable);
        profile.hasCodes = !response.hasNoCodes;
        profile.eloRating = response.eloRating;
        if (profile.features.SetData(response.features, response.closedFeatures)) profile.RaiseCallback(FeaturesChanged);
    }

    private sealed class Section(Mask mask, Action<LocalUser, ProfileResponseTO> apply)
    {
        public readonly Mask mask = mask;
        public readonly Action<LocalUser, ProfileResponseTO> apply = apply;

        /// <param name="apply">Applies the section, and returns whether it has changed. The event is raised only after a change.</param>
        public Section(Mask mask, CallbackEventType raises, Func<LocalUser, ProfileResponseTO, bool> apply)
            : this(mask, (profile, response) => Tell(profile, raises, apply(profile, response))) { }

        private static void Tell(LocalUser profile, CallbackEventType change, bool hasChanged)
        {
            if (hasChanged) profile.RaiseCallback(change);
        }
    }
}
