/*
 * Maps the type number of a cargo to the GiftKind that knows where the gift is stored and how it
 * is compared, filled and added up. The public methods look up the kind and leave the differences
 * between types to it, so a new type mostly needs one more row in the table. Sum builds on AreSame
 * to find a matching total and on Add to increase it. The table is shared by all callers and isn't
 * changed after it is built.
 */
using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>How the gifts of each type are stored in a cargo, compared and added up.</summary>
public static class GiftKinds
{
    /// <summary>
    /// The getters return a reference to the field itself, so the same lambda serves for reading,
    /// adding and filling. Fill writes its value to count, or to variant if there is no count: a
    /// SkinHero made with id 7 and value 3 gets heroId 7 and value 3, while a Card gets skillId and
    /// count and its heroId stays 0. setId replaces writing through id. Two rows may share a gift
    /// class, as Card and Booster do, but not a GiftType: ToDictionary throws on a duplicate key,
    /// and then the whole class can't be used.
    /// </summary>
    private static readonly Dictionary<int, GiftKind> kinds = new GiftKind[]
    {
        new CurrencyKind(),
        new FieldGiftKind<Chest>(GiftType.Chest, cargo => ref cargo.chest) { id = gift => ref gift.id, count = gift => ref gift.count },
        new FieldGiftKind<Hero>(GiftType.Hero, cargo => ref cargo.hero) { id = gift => ref gift.heroId, value = _ => 1 },
        new FieldGiftKind<Soul>(GiftType.Soul, cargo => ref cargo.soul) { id = gift => ref gift.heroId, count = gift => ref gift.count },
        new FieldGiftKind<SkillPoint>(GiftType.HeroSkillPoints, cargo => ref cargo.skillPoint)
        {
            id = gift => ref gift.heroId, count = gift => ref gift.count, hasAmount = false,
        },
        new FieldGiftKind<HeroTrophyRoadPass>(GiftType.HeroTRPass, cargo => ref cargo.heroTrophyRoadPass)
        {
            id = gift => ref gift.heroId, variant = gift => ref gift.rank, value = _ => 0,
        },
        new FieldGiftKind<Card>(GiftType.Card, cargo => ref cargo.card)
        {
            id = gift => ref gift.skillId, variant = gift => ref gift.heroId, count = gift => ref gift.count,
        },
        new FieldGiftKind<Card>(GiftType.Booster, cargo => ref cargo.booster) { id = gift => ref gift.skillId, count = gift => ref gift.count },

        // how others see the player
        new FieldGiftKind<Avatar>(GiftType.Avatar, cargo => ref cargo.avatar) { id = gift => ref gift.id },
        new FieldGiftKind<Border>(GiftType.Border, cargo => ref cargo.border) { id = gift => ref gift.id },
        new FieldGiftKind<Trophy>(GiftType.Trophy, cargo => ref cargo.trophy) { id = gift => ref gift.icon },
        new FieldGiftKind<Emotion>(GiftType.Emotion, cargo => ref cargo.emotion) { id = gift => ref gift.id },

        // rating, points and tokens
        new FieldGiftKind<Rating>(GiftType.Rating, cargo => ref cargo.rating)
        {
            count = gift => ref gift.delta, setId = (gift, league) => gift.leagueIndex = league, onSum = gift => gift.leagueIndex = 0,
        },
        new FieldGiftKind<QuestPoints>(GiftType.QuestPoints, cargo => ref cargo.questPoints) { count = gift => ref gift.value },
        new FieldGiftKind<MetaQuestTokens>(GiftType.MetaQuestDailyTokens, cargo => ref cargo.metaQuestDailyTokens) { count = gift => ref gift.value },
        new FieldGiftKind<MetaQuestTokens>(GiftType.MetaQuestWeeklyTokens,
        cargo => ref cargo.metaQuestWeeklyTokens) { count = gift => ref gift.value },
        new FieldGiftKind<ChallengePoint>(GiftType.ChallengePoint, cargo => ref cargo.challengePoint)
        {
            id = gift => ref gift.challengeId, count = gift => ref gift.count,
        },
        new FieldGiftKind<ChallengePoint>(GiftType.ChallengeToken, cargo => ref cargo.challengeToken)
        {
            id = gift => ref gift.challengeId, count = gift => ref gift.count,
        },

        // skins
        new FieldGiftKind<SkinHero>(GiftType.SkinHero,
            cargo => ref cargo.skinHero) { id = gift => ref gift.heroId, variant = gift => ref gift.value },
        new FieldGiftKind<SkinHeroUnit>(GiftType.SkinHeroUnit, cargo => ref cargo.skinHeroUnit)
        {
            id = gift => ref gift.heroId, variant = gift => ref gift.value,
        },
        new FieldGiftKind<SkinHeroBuilding>(GiftType.SkinHeroBuilding, cargo => ref cargo.skinHeroBuilding)
        {
            id = gift => ref gift.heroId, variant = gift => ref gift.value,
        },
        new FieldGiftKind<SkinGroup>(GiftType.SkinGroup, cargo => ref cargo.skinRaceUnit)
        {
            id = gift => ref gift.raceId, variant = gift => ref gift.value, value = _ => 0,
        },
        new FieldGiftKind<SkinRaceUnitPart>(GiftType.SkinRaceUnitPart, cargo => ref cargo.skinRaceUnitPart)
        {
            id = gift => ref gift.raceId, variant = gift => ref gift.skinIndex, count = gift => ref gift.parts, hasAmount = false,
            setId = (gift, skin) => gift.skinIndex = skin,
            onSum = gift => gift.parts = gift.partsMax > 0 ? System.Math.Min(gift.parts, gift.partsMax) : gift.parts,
        },

        // gear
        new FieldGiftKind<HeroInventoryItem>(GiftType.HeroInventoryItem, cargo => ref cargo.inventoryItem)
        {
            id = gift => ref gift.id, count = gift => ref gift.count,
        },
        new FieldGiftKind<Artifact>(GiftType.Artifact, cargo => ref cargo.artifact)
        {
            id = gift => ref gift.clientId, isSame = (_, _) => false, // a second artifact would be lost in a sum
        },
        new FieldGiftKind<ArtifactShard>(GiftType.ArtifactShard, cargo => ref cargo.artifactShard)
        {
            id = gift => ref gift.rarity, count = gift => ref gift.count,
        },
        new FieldGiftKind<Glyph>(GiftType.Glyph, cargo => ref cargo.glyph) { count = gift => ref gift.count },

        // gifts that unlock something
        new FieldGiftKind<Feature>(GiftType.Feature, cargo => ref cargo.feature) { id = gift => ref gift.featureId, value = gift => gift.featureId },
        new FieldGiftKind<Premium>(GiftType.Premium, cargo => ref cargo.premiumPeriod) { count = gift => ref gift.periodInDays, hasAmount = false },
        new FieldGiftKind<EventPass>(GiftType.EventPass, cargo => ref cargo.eventPass)
        {
            id = gift => ref gift.challengeId, variant = gift => ref gift.levels, isSame = (gift, other) => gift.inAppAlias == other.inAppAlias,
        },
        new FieldGiftKind<CampaignEpisode>(GiftType.CampaignEpisode, cargo => ref cargo.campaignEpisode)
        {
            isSame = (gift, other) => gift.episodeId == other.episodeId, setId = (gift, episode) => gift.episodeId = $"{episode}",
        },
    }.ToDictionary(kind => (int)kind.type);

    /// <summary>
    /// Answers for types without a row: its id, variant and value are 0, Add and Fill do nothing,
    /// and CountPieces gives 1. Its own type is None, so read the real type from the cargo.
    /// </summary>
    private static readonly GiftKind unknown = new(GiftType.None);

    /// <summary>
    /// Doesn't throw for numbers that GiftType doesn't define. The separate currency types, such as
    /// Gold, have no row either; CargoTO.OnRead turns them into Currency.
    /// </summary>
    public static GiftKind Get(GiftType type) => kinds.GetValueOrDefault((int)type, unknown);

    public static GiftKind Get(CargoTO cargo) => Get((GiftType)cargo.type);

    /// <summary>A key that is the same for all cargoes with the same thing, regardless of the amount.</summary>
    public static string GetKey(CargoTO cargo) => $"{cargo.type}:{Get(cargo).GetId(cargo)}:{Get(cargo).GetVariant(cargo)}";

    /// <summary>The amount that players see; 1 if no amount is shown.</summary>
    public static int CountPieces(CargoTO cargo) => Get(cargo).hasAmount ? Get(cargo).GetValue(cargo) : 1;

    /// <param name="id">The id of the hero, chest or other thing in the gift.</param>
    /// <param name="subId">The id of the event to which activity tokens belong.</param>
    public static CargoTO Make(GiftType type, int id, int value, int subId = 0)
    {
        // Gift fields are null until Fill creates the one for this type. For an unknown type they
        // stay null.
        var cargo = new CargoTO { type = (int)type };
        // Chest with id 5 and value 3 becomes a chest with id 5 and count 3. Only the currency
        // kind uses subId.
        Get(type).Fill(cargo, id, value, subId);
        return cargo;
    }

    /// <summary>
    /// The currency isn't tied to an event, as its subtype stays 0. Gems with count 50 give
    /// clientId 2 and count 50. For an amount of an event, use the other overload with a subId.
    /// </summary>
    public static CargoTO Make(Currency currency, int count) => new() { type = (int)GiftType.Currency, currency = new(currency, count) };

    /// <summary>Whether two cargoes contain the same thing, regardless of the amount.</summary>
    public static bool AreSame(CargoTO one, CargoTO other) => one.IsTypeEquals(other) && Get(one).IsSame(one, other);

    /// <summary>
    /// Returns one cargo for each thing, with the total amount, in the order in which the things first occur. The given cargoes don't change.
    /// </summary>
    public static CargoTO[] Sum(IEnumerable<CargoTO> cargoes)
    {
        // A list rather than a dictionary, since isSame conditions aren't part of GetKey and the
        // order of first occurrence must be kept.
        var sums = new List<CargoTO>();
        foreach (var cargo in cargoes)
        {
            // Compares with the totals so far, which works because Add has already put a gift with
            // its id into each of them. A cargo whose gift field is null matches nothing and gets
            // an entry of its own. The time grows with cargoes times different things.
            var sum = sums.Find(sum => AreSame(sum, cargo));
            // A new cargo keeps the caller's one unchanged. The currency keeps clientId and
            // subtype, which IsTypeEquals compares, but starts at 0 because the first amount is
            // added below as well.
            if (sum == null)
                sums.Add(sum = new CargoTO { type = cargo.type, l10n = cargo.l10n, text = cargo.text, currency = cargo.currency with { count = 0 } });
            // Runs for the first cargo too: the gift field is still null then, so Add stores a
            // copy. Chests with equal ids and counts 2 and 3 thus give 2, then 5. onSum also runs
            // each time, so even a single Rating loses its leagueIndex, and 8 + 5 skin parts with
            // a partsMax of 10 end at 10.
            Get(sum).Add(sum, cargo);
        }
        // Without cargoes the result is an empty array, not null.
        return [.. sums];
    }
}
