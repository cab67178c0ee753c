using KX.Engine;
using VL2.ServerApi;
using static VL2.ServerApi.ProfileRequestMask;
using News = Server.People.News;
using Person = Server.People.Person;

namespace Server.Endpoints;

/// <summary>Tells somebody all that the server knows of them, or as much as they ask for.</summary>
public static class GetProfile
{
    /// <summary>How many chests are shown at once. The others follow when these are open.</summary>
    private const int ChestsShown = 20;

    /// <summary>All sections, by the fields of a person that they read: when one of these changes, the game hears of the section anew.</summary>
    private static readonly (ProfileRequestMask section, string[] reads, Action<Turn, ProfileResponseTO> fill)[] sections =
    [
        // Name, level and hero come with every profile, so that nothing is left to fill in.
        (None, [nameof(Person.name), nameof(Person.experience), nameof(Person.heroes), nameof(Person.chosenHero), nameof(Person.statistic)],
            (_, _) => { }),
        (Resources, [nameof(Person.balance)],
            (turn, profile) => profile.currencies = [.. turn.person.balance.Select(part => new CurrencyTO(part.Key, part.Value))]),
        (Heroes | Energy, [nameof(Person.heroes), nameof(Person.today), nameof(Person.forged), nameof(Person.wardrobe)],
            (turn, profile) => profile.heroes = [.. turn.person.heroes.Select(hero => HeroRecords.Of(turn, hero))]),
        (Skills, [nameof(Person.cards), nameof(Person.events), nameof(Person.today), nameof(Person.statistic), nameof(Person.firstMatch)],
            (turn, profile) =>
            {
                profile.skills = [.. turn.person.cards.Select(card => CardRecords.Of(turn.economy, card))];
                BoosterRecords.Fill(turn, profile);
            }),
        (Passive, [nameof(Person.tree)], (turn, profile) =>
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
            (profile.avatarIndex, profile.avatarBorderIndex) = (turn.person.avatar, turn.person.border);
            profile.availableAvatars = [.. turn.person.heroes.Select(hero => hero.clientId), .. turn.person.avatars];
            profile.availableAvatarBorders = [.. turn.economy.start.borders, .. turn.person.borders];
        }),
        (Things, [nameof(Person.trophies), nameof(Person.showcase)], (turn, profile) => profile.things = TrophyCalls.Show(turn.person)),
        (Emotions, [nameof(Person.emotions)],
            (turn, profile) => profile.availableEmotions = [.. turn.economy.start.emotions, .. turn.person.emotions]),
        (RenamePrice, [nameof(Person.renamings)], (turn, profile) => profile.renamePrice = Names.GetPrice(turn).CountOf<People.Gems>()),
        (SharedData, [nameof(Person.sharedData)], (turn, profile) => profile.sharedData = turn.person.sharedData ?? ""),
        (BinDataRaw, [nameof(Person.memory)], (_, _) => { }), // comes at the end
        (ActiveDays, [nameof(Person.activeDays)], (turn, profile) => profile.activeDays = turn.person.activeDays),
        (Skins, [nameof(Person.skinPieces)], (turn, profile) => profile.skinRaceUnitParts = [.. turn.person.skinPieces
            .Select(pieces => new ProfileResponseTO.SkinRaceUnitPartTO
            {
                raceId = pieces.raceId, skinIndex = pieces.skinIndex, parts = pieces.count, partsMax = People.SkinPieces.All,
            })]),
        (DailyBonuses, [nameof(Person.activeDays), nameof(Person.welcomeTaken), .. People.Cargoes.reads],
            (turn, profile) => profile.streakData = [WelcomeGifts.Show(turn)]),
        (Offers,
            [nameof(Person.offers), nameof(Person.today), nameof(Person.statistic), .. People.Cargoes.reads],
            (turn, profile) => profile.offers = OfferCalls.Show(turn)),
        (Challenges,
            [nameof(Person.events), nameof(Person.eventTokens), nameof(Person.contestEnds), nameof(Person.passesBought), nameof(Person.today),
                nameof(Person.statistic), .. People.Cargoes.reads],
            (turn, profile) => (profile.challenges, profile.season) = (EventCalls.ShowProgress(turn), SeasonCalls.Show(turn))),
        (HeroInventory, [nameof(Person.gearKinds), nameof(Person.forged)],
            (turn, profile) => (profile.openedItems, profile.forged) = ([.. turn.person.gearKinds], [.. turn.person.forged])),
        (UserStorage, [nameof(Person.gear), nameof(Person.gearTimes)],
            (turn, profile) => profile.userStorage = GearRecords.ShowUnworn(turn.person)),
        (Regimes, [nameof(Person.today)],
            (turn, profile) => (profile.regimes, profile.spoilsAfterSeconds) = (RegimeRecords.Of(turn), People.FairPlay.GetSpoilsAfter(turn))),
        (ProfileRequestMask.Cargoes, [nameof(Person.chests)], (turn, profile)
            => profile.cargoes = [.. turn.person.chests.Take(ChestsShown).Select(chest => new People.Chest { kind = chest }.Show())]),
        (Drops, [nameof(Person.news)], (turn, profile) => profile.drops = [.. TellNews(turn).drops]),
        (LevelUps, [nameof(Person.news)], (turn, profile) => profile.levelUps = [.. TellNews(turn).levelUps]),
        (SeasonCompletion, [nameof(Person.seasonEnd)], (turn, profile) => (profile.seasonCompletion, profile.heroesSeasonCompletion)
            = (turn.person.seasonEnd, turn.person.seasonEnd?.heroSeasonRatingRecalculations ?? [])),
        (BinData, [nameof(Person.experience), nameof(Person.counts), .. People.Cargoes.reads], (turn, profile) =>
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
        (Premium, [nameof(Person.premium)], (turn, profile) => profile.premium = BoonCalls.ShowPremium(turn)),
        (PurchasedCampaigns, [nameof(Person.campaign)], (turn, profile) => profile.purchasedCampaigns = [.. turn.person.campaign.bought]),
        (Analytics, [], (turn, profile) => profile.analytics = new ProfileResponseTO.AnalyticsTO
        {
            country = "", splitTest = turn.server.economy.FindVariant(turn.person.id)?.name ?? "", paymentDays = "",
        }),
        (Forge, [nameof(Person.forge), nameof(Person.shards), nameof(Person.glyphs)], (turn, profile) => profile.forge = ForgeCalls.Show(turn)),
        (Surplus, People.Cargoes.reads, (turn, profile) => profile.surplus = SurplusRecords.Of(turn)),
        (Ads,
            [nameof(Person.today), nameof(Person.dailyChests), nameof(Person.articlesTaken), nameof(Person.modesSeen), nameof(Person.statistic),
                .. People.Cargoes.reads],
            (turn, profile) => (profile.ads, profile.availablePlacement)
                = (new ProfileResponseTO.AdsPlacementsTO(),
                    [DailyGifts.ShowDoubling(turn), .. FreeUseCalls.Show(turn), .. ArticleGifts.Show(turn), .. FirstLooks.Show(turn)])),
        (Socials, [nameof(Person.socials)], (turn, profile) => profile.socials = SocialCalls.Show(turn.person)),

        // Games can ask for these, too, and hear that they are empty.
        (QualificationItems, [], (_, profile) => profile.qualificationItems = []),
        (Quests, [], (_, profile) => profile.quests = new ProfileResponseTO.QuestsTO()),
        (Defaults, [], (_, profile) => profile.defaults = new ProfileResponseTO.DefaultsTO()),
        (Ab, [], (_, profile) => profile.ab = new AbTO()),
    ];

    /// <summary>
    /// All that somebody asks for. The store keeps apart what the game remembers for them. Only they wait for it, and no thread does.
    /// </summary>
    public static async Task<ProfileResponseTO> Get(Turn turn, ProfileRequestTO request)
    {
        var profile = Show(turn, request);
        if (((ProfileRequestMask)request.updateMask).Has(BinDataRaw))
            profile.binData = new BinDataTO { binData = await turn.server.people.ReadMemory(turn.person) };
        return profile;
    }

    private static ProfileResponseTO Show(Turn turn, ProfileRequestTO request)
    {
        var person = turn.person;
        var profile = new ProfileResponseTO
        {
            updateMask = request.updateMask,
            userId = person.id,
            name = person.name ?? "",
            exp = person.experience,
            eloRating = person.GetRating(),
            createTs = person.joined,
            nowTs = turn.now,
            versionAvailable = $"{ProductInfo.VERSION}", // of several servers the newest one answers
            chatBanned = turn.server.owner.silenced.Has(person.id, turn.server.people),
            heroClientId = person.chosenHero,
            hero90 = Blank.Of<Hero90ResponseTO>(),
        };
        TellLoss(person, profile);
        FeatureRecords.Fill(turn, profile);
        foreach (var (section, _, fill) in sections)
            if (((ProfileRequestMask)request.updateMask).Has(section)) fill(turn, profile);
        return profile;
    }

    /// <summary>The sections that have changed since the game knew this version of the person; null if there are none.</summary>
    internal static async Task<ProfileResponseTO?> GetChanged(Turn turn, int since)
    {
        var changed = sections.Where(part => turn.person.parts.HasChanged(part.reads, since)).Select(part => part.section).ToArray();
        return changed.Length == 0 ? null : await Get(turn, new() { updateMask = (long)changed.Aggregate(None, (all, section) => all | section) });
    }

    public static void ConfirmNews(Turn turn, SeenNewsTO request) => turn.person.news.Forget(request.ids ?? []);

    /// <summary>
    /// Tells somebody once that they go on from an older moment. The first profile says so, since whoever has a password doesn't sign in anew.
    /// </summary>
    private static void TellLoss(Person person, ProfileResponseTO profile)
    {
        if (person.restoredFrom == 0) return;
        (profile.restoredFrom, person.restoredFrom, person.hasChanged) = (person.restoredFrom, 0, true);
    }

    private static News TellNews(Turn turn)
    {
        turn.person.hasChanged |= turn.person.news.Number();
        return turn.person.news;
    }
}
