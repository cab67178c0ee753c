using Server.Social;
using VL2.ServerApi;
using static VL2.ServerApi.ProfileRequestMask;
using News = Server.People.News;
using Person = Server.People.Person;

namespace Server.Endpoints;

/// <summary>The sections of a profile. Clients get those that they ask for, and later those that have changed.</summary>
internal static class ProfileSections
{
    /// <summary>How many chests are sent at once. The others follow as the player opens these.</summary>
    private const int ChestsShown = 20;

    /// <summary>Each section with the fields of a person that it depends on: when one of these changes, the section is sent again.</summary>
    public static readonly (ProfileRequestMask section, string[] reads, Action<CallContext, ProfileResponseTO> fill)[] all =
    [
        // For the parts that every profile contains: when they change, a profile is sent even if no other section has changed.
        (None, [nameof(Person.name), nameof(Person.experience), nameof(Person.heroes), nameof(Person.chosenHero), nameof(Person.statistic)],
            (_, _) => { }),
        (Resources, [nameof(Person.balance)],
            (context, profile) => profile.currencies = [.. context.person.balance.Select(part => new CurrencyTO(part.Key, part.Value))]),
        (Heroes | Energy, [nameof(Person.heroes), nameof(Person.today), nameof(Person.forged), nameof(Person.wardrobe)],
            (context, profile) => profile.heroes = [.. context.person.heroes.Select(hero => HeroMapper.Of(context, hero))]),
        (QualificationItems, [nameof(Person.heroes)], (context, profile) => profile.qualificationItems = HeroMapper.ShowQualifications(context)),
        (Skills, [nameof(Person.cards), nameof(Person.events), nameof(Person.today), nameof(Person.statistic), nameof(Person.firstMatch),
                nameof(Person.newcomerEvents), nameof(Person.heroes)],
            (context, profile) =>
            {
                profile.skills = [.. context.person.cards.Select(card => CardMapper.Of(context.economy, card))];
                BoosterMapper.Fill(context, profile);
            }),
        (Passive, [nameof(Person.tree)],
            (context, profile) =>
            {
                profile.passive = AccountTreeCalls.Show(context.economy, context.person);
                AccountTreeCalls.FillTier(context.economy, context.person, profile);
            }),
        (Statistics, [nameof(Person.statistic), nameof(Person.ratingDays), nameof(Person.heroes), nameof(Person.today)],
            (context, profile) => profile.stat = StatisticMapper.Of(context.person, context.economy.ratings)),
        (League, [nameof(Person.heroes), nameof(Person.season), nameof(Person.statistic)],
            (context, profile) => StatisticMapper.FillLeague(context.server, context.person, profile)),
        (Avatars, [nameof(Person.avatar), nameof(Person.border), nameof(Person.heroes), nameof(Person.avatars), nameof(Person.borders)],
            (context, profile) =>
            {
                profile.avatarIndex = context.person.avatar;
                profile.avatarBorderIndex = context.person.border;
                profile.availableAvatars = [.. context.person.heroes.Select(hero => hero.clientId), .. context.person.avatars];
                profile.availableAvatarBorders = [.. context.economy.start.borders, .. context.person.borders];
            }),
        (Things, [nameof(Person.trophies), nameof(Person.showcase)], (context, profile) => profile.things = TrophyCalls.Show(context.person)),
        (Emotions, [nameof(Person.emotions)],
            (context, profile) => profile.availableEmotions = [.. context.economy.start.emotions, .. context.person.emotions]),
        (RenamePrice, [nameof(Person.renamings)], (context, profile) => profile.renamePrice = NameCalls.GetPrice(context).CountOf<People.Gems>()),
        (SharedData, [nameof(Person.sharedData)],
            (context, profile) => profile.sharedData = context.server.ShowChoices(context.person.id, context.person.sharedData)),
        (BinDataRaw, [nameof(Person.memory)], (_, _) => { }), // added by ProfileCalls.Get
        (ActiveDays, [nameof(Person.activeDays)],
            (context, profile) => profile.activeDays = context.person.activeDays),
        (Skins, [nameof(Person.skinPieces)],
            (context, profile) => profile.skinRaceUnitParts = [.. context.person.skinPieces.Select(pieces => new ProfileResponseTO.SkinRaceUnitPartTO
            {
                raceId = pieces.raceId, skinIndex = pieces.skinIndex, parts = pieces.count, partsMax = People.SkinPieces.All,
            })]),
        (DailyBonuses, [nameof(Person.activeDays), nameof(Person.welcomeTaken), .. People.Cargoes.reads],
            (context, profile) => profile.streakData = [WelcomeGifts.Show(context)]),
        (Offers, [nameof(Person.offers), nameof(Person.today), nameof(Person.statistic), .. People.Cargoes.reads],
            (context, profile) => profile.offers = OfferCalls.Show(context)),
        (Challenges, [nameof(Person.events), nameof(Person.eventTokens), nameof(Person.contestEnds), nameof(Person.passesBought),
                nameof(Person.today), nameof(Person.statistic), .. People.Cargoes.reads],
            (context, profile) =>
            {
                profile.challenges = EventCalls.ShowProgress(context);
                profile.season = SeasonCalls.Show(context);
            }),
        (HeroInventory, [nameof(Person.gearKinds), nameof(Person.forged)],
            (context, profile) =>
            {
                profile.openedItems = [.. context.person.gearKinds];
                profile.forged = [.. context.person.forged];
            }),
        (UserStorage, [nameof(Person.gear), nameof(Person.gearTimes)],
            (context, profile) => profile.userStorage = GearMapper.ShowUnworn(context.person)),
        (Regimes, [nameof(Person.today)],
            (context, profile) =>
            {
                profile.regimes = ModeMapper.Of(context);
                profile.spoilsAfterSeconds = People.RewardEligibility.GetMinRewardedSeconds(context);
            }),
        (ProfileRequestMask.Cargoes, [nameof(Person.chests)],
            (context, profile) => profile.cargoes
                = [.. context.person.chests.Take(ChestsShown).Select(chest => new People.Chest { kind = chest }.Show())]),
        (Drops, [nameof(Person.news)], (context, profile) => profile.drops = [.. GetNews(context).drops]),
        (LevelUps, [nameof(Person.news)], (context, profile) => profile.levelUps = [.. GetNews(context).levelUps]),
        (SeasonCompletion, [nameof(Person.seasonEnd)],
            (context, profile) =>
            {
                profile.seasonCompletion = context.person.seasonEnd;
                profile.heroesSeasonCompletion = context.person.seasonEnd?.heroSeasonRatingRecalculations ?? [];
            }),
        (BinData, [nameof(Person.experience), nameof(Person.counts), .. People.Cargoes.reads],
            (context, profile) =>
            {
                profile.data = new ClientDataTO
                {
                    campaign = CampaignMapper.Of(context),
                    awards = EmptyRecordFactory.Of<ClientDataTO.AwardsTO>(),
                    achievements = EmptyRecordFactory.Of<ClientDataTO.AchievementsTO>(),
                    statistics = new ClientDataTO.CollectedStatisticsTO { experience = context.person.experience, stats = context.person.counts },
                };
                profile.nextLevel = People.Cargoes.Of(context, context.economy.levels.GetReward(context.person.GetLevel() + 1));
            }),
        (Premium, [nameof(Person.premium)], (context, profile) => profile.premium = BoonCalls.ShowPremium(context)),
        (PurchasedCampaigns, [nameof(Person.campaign)], (context, profile) => profile.purchasedCampaigns = [.. context.person.campaign.bought]),
        (Analytics, [],
            (context, profile) => profile.analytics = new ProfileResponseTO.AnalyticsTO
            {
                country = "", splitTest = context.server.economy.FindVariant(context.person.id)?.name ?? "", paymentDays = "",
            }),
        (Forge, [nameof(Person.forge), nameof(Person.shards), nameof(Person.glyphs)], (context, profile) => profile.forge = ForgeCalls.Show(context)),
        (Surplus, People.Cargoes.reads, (context, profile) => profile.surplus = SurplusMapper.Of(context)),
        (Ads, [nameof(Person.today), nameof(Person.dailyChests), nameof(Person.articlesTaken), nameof(Person.modesSeen),
                nameof(Person.keptRewards), nameof(Person.statistic), .. People.Cargoes.reads],
            (context, profile) =>
            {
                profile.ads = new ProfileResponseTO.AdsPlacementsTO();
                profile.availablePlacement =
                [
                    DailyGifts.ShowDoubling(context), .. FreeUseCalls.Show(context), .. ArticleGifts.Show(context), .. FirstLookGifts.Show(context),
                    .. KeptRewardGifts.Show(context),
                ];
            }),
        (Socials, [nameof(Person.socials)], (context, profile) => profile.socials = SocialNetworkCalls.Show(context.person)),
        (Defaults, [],
            (context, profile) => profile.defaults = new ProfileResponseTO.DefaultsTO
            {
                vibrationOn = context.economy.start.vibration, isMeant = true,
            }),

        // Always empty: quests are sent beside the profile (see Changes), and the name of the A/B test is in the section Analytics.
        (Quests, [], (_, profile) => profile.quests = new ProfileResponseTO.QuestsTO()),
        (Ab, [], (_, profile) => profile.ab = new AbTO()),
    ];

    private static News GetNews(CallContext context)
    {
        context.person.hasChanged |= context.person.news.Number();
        return context.person.news;
    }
}
