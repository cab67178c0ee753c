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
    public static readonly (ProfileRequestMask section, string[] reads, Action<Turn, ProfileResponseTO> fill)[] all =
    [
        // For the parts that every profile contains: when they change, a profile is sent even if no other section has changed.
        (None, [nameof(Person.name), nameof(Person.experience), nameof(Person.heroes), nameof(Person.chosenHero), nameof(Person.statistic)],
            (_, _) => { }),
        (Resources, [nameof(Person.balance)],
            (turn, profile) => profile.currencies = [.. turn.person.balance.Select(part => new CurrencyTO(part.Key, part.Value))]),
        (Heroes | Energy, [nameof(Person.heroes), nameof(Person.today), nameof(Person.forged), nameof(Person.wardrobe)],
            (turn, profile) => profile.heroes = [.. turn.person.heroes.Select(hero => HeroRecords.Of(turn, hero))]),
        (QualificationItems, [nameof(Person.heroes)],
            (turn, profile) => profile.qualificationItems = HeroRecords.ShowQualifications(turn)),
        (Skills, [nameof(Person.cards), nameof(Person.events), nameof(Person.today), nameof(Person.statistic), nameof(Person.firstMatch),
                nameof(Person.heroes)],
            (turn, profile) =>
            {
                profile.skills = [.. turn.person.cards.Select(card => CardRecords.Of(turn.economy, card))];
                BoosterRecords.Fill(turn, profile);
            }),
        (Passive, [nameof(Person.tree)],
            (turn, profile) =>
            {
                profile.passive = TreeCalls.Show(turn.economy, turn.person);
                TreeCalls.FillTier(turn.economy, turn.person, profile);
            }),
        (Statistics, [nameof(Person.statistic), nameof(Person.ratingDays), nameof(Person.heroes), nameof(Person.today)],
            (turn, profile) => profile.stat = StatisticRecords.Of(turn.person, turn.economy.ratings)),
        (League, [nameof(Person.heroes), nameof(Person.season), nameof(Person.statistic)],
            (turn, profile) => StatisticRecords.FillLeague(turn.server, turn.person, profile)),
        (Avatars, [nameof(Person.avatar), nameof(Person.border), nameof(Person.heroes), nameof(Person.avatars), nameof(Person.borders)],
            (turn, profile) =>
            {
                profile.avatarIndex = turn.person.avatar;
                profile.avatarBorderIndex = turn.person.border;
                profile.availableAvatars = [.. turn.person.heroes.Select(hero => hero.clientId), .. turn.person.avatars];
                profile.availableAvatarBorders = [.. turn.economy.start.borders, .. turn.person.borders];
            }),
        (Things, [nameof(Person.trophies), nameof(Person.showcase)],
            (turn, profile) => profile.things = TrophyCalls.Show(turn.person)),
        (Emotions, [nameof(Person.emotions)],
            (turn, profile) => profile.availableEmotions = [.. turn.economy.start.emotions, .. turn.person.emotions]),
        (RenamePrice, [nameof(Person.renamings)],
            (turn, profile) => profile.renamePrice = Names.GetPrice(turn).CountOf<People.Gems>()),
        (SharedData, [nameof(Person.sharedData)],
            (turn, profile) => profile.sharedData = turn.server.ShowChoices(turn.person.id, turn.person.sharedData)),
        (BinDataRaw, [nameof(Person.memory)], (_, _) => { }), // added by ProfileCalls.Get
        (ActiveDays, [nameof(Person.activeDays)],
            (turn, profile) => profile.activeDays = turn.person.activeDays),
        (Skins, [nameof(Person.skinPieces)],
            (turn, profile) => profile.skinRaceUnitParts = [.. turn.person.skinPieces.Select(pieces => new ProfileResponseTO.SkinRaceUnitPartTO
            {
                raceId = pieces.raceId, skinIndex = pieces.skinIndex, parts = pieces.count, partsMax = People.SkinPieces.All,
            })]),
        (DailyBonuses, [nameof(Person.activeDays), nameof(Person.welcomeTaken), .. People.Cargoes.reads],
            (turn, profile) => profile.streakData = [WelcomeGifts.Show(turn)]),
        (Offers, [nameof(Person.offers), nameof(Person.today), nameof(Person.statistic), .. People.Cargoes.reads],
            (turn, profile) => profile.offers = OfferCalls.Show(turn)),
        (Challenges, [nameof(Person.events), nameof(Person.eventTokens), nameof(Person.contestEnds), nameof(Person.passesBought),
                nameof(Person.today), nameof(Person.statistic), .. People.Cargoes.reads],
            (turn, profile) =>
            {
                profile.challenges = EventCalls.ShowProgress(turn);
                profile.season = SeasonCalls.Show(turn);
            }),
        (HeroInventory, [nameof(Person.gearKinds), nameof(Person.forged)],
            (turn, profile) =>
            {
                profile.openedItems = [.. turn.person.gearKinds];
                profile.forged = [.. turn.person.forged];
            }),
        (UserStorage, [nameof(Person.gear), nameof(Person.gearTimes)],
            (turn, profile) => profile.userStorage = GearRecords.ShowUnworn(turn.person)),
        (Regimes, [nameof(Person.today)],
            (turn, profile) =>
            {
                profile.regimes = RegimeRecords.Of(turn);
                profile.spoilsAfterSeconds = People.FairPlay.GetSpoilsAfter(turn);
            }),
        (ProfileRequestMask.Cargoes, [nameof(Person.chests)],
            (turn, profile) => profile.cargoes = [.. turn.person.chests.Take(ChestsShown).Select(chest => new People.Chest { kind = chest }.Show())]),
        (Drops, [nameof(Person.news)],
            (turn, profile) => profile.drops = [.. TellNews(turn).drops]),
        (LevelUps, [nameof(Person.news)],
            (turn, profile) => profile.levelUps = [.. TellNews(turn).levelUps]),
        (SeasonCompletion, [nameof(Person.seasonEnd)],
            (turn, profile) =>
            {
                profile.seasonCompletion = turn.person.seasonEnd;
                profile.heroesSeasonCompletion = turn.person.seasonEnd?.heroSeasonRatingRecalculations ?? [];
            }),
        (BinData, [nameof(Person.experience), nameof(Person.counts), .. People.Cargoes.reads],
            (turn, profile) =>
            {
                profile.data = new ClientDataTO
                {
                    campaign = CampaignRecords.Of(turn),
                    awards = Blank.Of<ClientDataTO.AwardsTO>(),
                    achievements = Blank.Of<ClientDataTO.AchievementsTO>(),
                    statistics = new ClientDataTO.CollectedStatisticsTO { experience = turn.person.experience, stats = turn.person.counts },
                };
                profile.nextLevel = People.Cargoes.Of(turn, turn.economy.levels.GetReward(turn.person.GetLevel() + 1));
            }),
        (Premium, [nameof(Person.premium)],
            (turn, profile) => profile.premium = BoonCalls.ShowPremium(turn)),
        (PurchasedCampaigns, [nameof(Person.campaign)],
            (turn, profile) => profile.purchasedCampaigns = [.. turn.person.campaign.bought]),
        (Analytics, [],
            (turn, profile) => profile.analytics = new ProfileResponseTO.AnalyticsTO
            {
                country = "", splitTest = turn.server.economy.FindVariant(turn.person.id)?.name ?? "", paymentDays = "",
            }),
        (Forge, [nameof(Person.forge), nameof(Person.shards), nameof(Person.glyphs)],
            (turn, profile) => profile.forge = ForgeCalls.Show(turn)),
        (Surplus, People.Cargoes.reads,
            (turn, profile) => profile.surplus = SurplusRecords.Of(turn)),
        (Ads, [nameof(Person.today), nameof(Person.dailyChests), nameof(Person.articlesTaken), nameof(Person.modesSeen),
                nameof(Person.statistic), .. People.Cargoes.reads],
            (turn, profile) =>
            {
                profile.ads = new ProfileResponseTO.AdsPlacementsTO();
                profile.availablePlacement
                    = [DailyGifts.ShowDoubling(turn), .. FreeUseCalls.Show(turn), .. ArticleGifts.Show(turn), .. FirstLooks.Show(turn)];
            }),
        (Socials, [nameof(Person.socials)],
            (turn, profile) => profile.socials = SocialCalls.Show(turn.person)),
        (Defaults, [],
            (turn, profile) => profile.defaults = new ProfileResponseTO.DefaultsTO { vibrationOn = turn.economy.start.vibration, isMeant = true }),

        // Always empty: quests are sent beside the profile (see Changes), and the name of the A/B test is in the section Analytics.
        (Quests, [], (_, profile) => profile.quests = new ProfileResponseTO.QuestsTO()),
        (Ab, [], (_, profile) => profile.ab = new AbTO()),
    ];

    private static News TellNews(Turn turn)
    {
        turn.person.hasChanged |= turn.person.news.Number();
        return turn.person.news;
    }
}
