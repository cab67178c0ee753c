using KX.Engine;
using VL2.Online;
using VL2.ServerApi;
using static VL2.Profiles.CallbackEventType;
using static VL2.ServerApi.ChangeDetector;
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
        new(Mask.SharedData, (profile, answer) => profile.SetSharedData(answer.sharedData)),
        new(Mask.Socials, SocialsChanged, (profile, answer) => profile.socials.SetInfo(answer.socials)),
        new(Mask.Analytics, (profile, answer) => profile.splitTests = answer.analytics?.splitTest?.Split('|') ?? []),
        new(Mask.Defaults, (profile, answer) => profile.gamepadsVibrate = answer.defaults is not { isMeant: true, vibrationOn: false }),
        new(Mask.RenamePrice, (profile, answer) => profile.renameCost = answer.renamePrice),
        new(Mask.ActiveDays, (profile, answer) => profile.activeDays = answer.activeDays),
        new(Mask.League, (profile, answer) => profile.SetLeague(answer)),
        new(Mask.Avatars, (profile, answer) =>
        {
            profile.SetAvatar(answer);
            profile.availableAvatars = answer.availableAvatars ?? [];
            profile.availableAvatarBorders = answer.availableAvatarBorders ?? [];
        }),

        // Possessions. New levels and drops come before the resources, so that the counters can leave out these rewards until the player has seen
        // them.
        new(Mask.LevelUps, LevelUpDropsChanged, (profile, answer) => profile.newsDeduplicator.Add(answer.levelUps, profile.levelUpCargo)),
        new(Mask.Drops, CargoesChanged, (profile, answer) => profile.newsDeduplicator.Add(answer.drops, profile.drops)),
        new(Mask.HeroInventory, (profile, answer) =>
        {
            profile.heroInventoryOpenedItems = answer.openedItems ?? [];
            profile.forged = answer.forged ?? [];
        }),
        new(Mask.Resources, (profile, answer) => profile.resources = new(answer.currencies ?? [])),
        new(Mask.Emotions, (profile, answer) => profile.availableEmotions = answer.availableEmotions ?? []),
        new(Mask.Skills, SkillCardsChanged, (profile, answer) => profile.skills.SetInfo(answer.skills)
            | profile.dailyBoosters.SetInfo(answer.dailyBoosters) | profile.immunityBoosters.SetInfo(answer.immunityBoosters)),
        new(Mask.Passive, PassiveSkillsChanged, (profile, answer) =>
        {
            profile.SetTier(answer);
            return profile.passiveSkills.SetInfo(answer.passive);
        }),
        new(Mask.Heroes | Mask.Energy, (profile, answer) => profile.SetHeroes(answer.heroes)),
        new(Mask.QualificationItems, (profile, answer) => profile.qualifications = answer.qualificationItems ?? []),
        new(Mask.Skins, (profile, answer) => profile.skinParts = answer.skinRaceUnitParts ?? []),
        new(Mask.Things, ThingChanged, (profile, answer) => profile.things.SetInfo(answer.things)),
        new(Mask.PurchasedCampaigns, (profile, answer) => profile.purchasedCampaigns = answer.purchasedCampaigns ?? []),
        new(Mask.Premium, PremiumChanged, (profile, answer) => profile.premium.SetInfo(answer.premium)),
        new(Mask.Forge, ForgeChanged, (profile, answer) => profile.forge.SetInfo(answer.forge)),
        new(Mask.Surplus, (profile, answer) => profile.SetSurplus(answer.surplus ?? new())),

        // Progress. BinDataRaw comes before UserStorage, because it contains how many items in that storage are new to the player.
        new(Mask.Statistics, StatisticChanged, (profile, answer) => profile.stat.SetInfo(answer.stat)),
        new(Mask.BinDataRaw, BinDataChanged, (profile, answer) => profile.memory.SetData(answer.binData, answer.userId)),
        new(Mask.BinData, BinDataChanged, (profile, answer) =>
        {
            profile.nextLevel = answer.nextLevel ?? [];
            return profile.binData.SetInfo(answer.data);
        }),
        new(Mask.UserStorage, UserStorageChanged, (profile, answer) =>
        {
            var hasChanged = HasChanged(profile.userStorage.items, answer.userStorage?.items ?? []);
            profile.userStorage.SetData(answer.userStorage);
            return hasChanged;
        }),

        // Waiting rewards.
        new(Mask.Cargoes, (profile, answer) => profile.cargoes = answer.cargoes ?? []),
        new(Mask.SeasonCompletion, (profile, answer) =>
        {
            profile.seasonCompletion = answer.seasonCompletion;
            profile.heroesSeasonCompletion = answer.heroesSeasonCompletion ?? [];
        }),
        new(Mask.Ads, (profile, answer) => profile.availablePlacement = answer.availablePlacement ?? []),
        new(Mask.DailyBonuses, (profile, answer) => profile.streakData.SetData(answer.streakData)),

        // Events and offers.
        new(Mask.Offers, OffersChanged, (profile, answer) => profile.offers.SetInfo(answer.offers)),
        new(Mask.Challenges, ChallengesChanged, (profile, answer) =>
        {
            profile.season = answer.season ?? new();
            return profile.challenges.SetInfo(answer.challenges) | profile.heroEvent.SetInfo(answer.hero90);
        }),
        new(Mask.Regimes, RegimesChanged, (profile, answer) =>
        {
            profile.minSecondsForReward = answer.spoilsAfterSeconds;
            return profile.regimes.SetInfo(answer.regimes);
        }),
    ];

    /// <summary>
    /// Applies the received sections, except those for which newer data is already known. New rewards and levels are always applied, even if the
    /// answer is old.
    /// </summary>
    public static void Apply(LocalUser profile, ProfileResponseTO answer, ProfileVersions versions, int version)
    {
        if (versions.Take(Mask.None, version)) ApplyAlways(profile, answer);
        foreach (var section in sections)
            if (((Mask)answer.updateMask).Has(section.mask) && (OfflineAnswers.News.Has(section.mask) || versions.Take(section.mask, version)))
                section.apply(profile, answer);
        if (profile.heroClientId == 0) profile.heroClientId = answer.heroClientId;
    }

    private static void ApplyAlways(LocalUser profile, ProfileResponseTO answer)
    {
        profile.SetPerson(answer);
        profile.createTs = answer.createTs;
        profile.nowTs = answer.nowTs;
        profile.chatBanned = answer.chatBanned;
        profile.versionAvailable = ProductVersion.Read(answer.versionAvailable);
        profile.hasCodes = !answer.hasNoCodes;
        profile.eloRating = answer.eloRating;
        if (profile.features.SetData(answer.features, answer.closedFeatures)) profile.RaiseCallback(FeaturesChanged);
    }

    private sealed class Section(Mask mask, Action<LocalUser, ProfileResponseTO> apply)
    {
        public readonly Mask mask = mask;
        public readonly Action<LocalUser, ProfileResponseTO> apply = apply;

        /// <param name="apply">Applies the section, and returns whether it has changed. The event is raised only after a change.</param>
        public Section(Mask mask, CallbackEventType raises, Func<LocalUser, ProfileResponseTO, bool> apply)
            : this(mask, (profile, answer) => Tell(profile, raises, apply(profile, answer))) { }

        private static void Tell(LocalUser profile, CallbackEventType change, bool hasChanged)
        {
            if (hasChanged) profile.RaiseCallback(change);
        }
    }
}
