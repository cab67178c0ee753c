using VL2.Database;
using VL2.ServerApi;

namespace Server.People;

/// <summary>A look that isn't the default one: of a hero, or of the soldiers or the houses of a people.</summary>
/// <param name="owner">The number of the hero or of the people.</param>
/// <param name="index">The index among the looks of this type and owner, from 1.</param>
internal sealed record SkinDefinition(GiftType type, int owner, int index)
{
    /// <summary>
    /// The season whose pass contains the look or, for a copy, its original. Seasons are counted from 1 within a year; 0 stands for none.
    /// </summary>
    public int season { get; init; }

    /// <summary>The index of the look of which this is a copy; 0 if it isn't a copy.</summary>
    public int substituteFor { get; init; }

    /// <summary>All looks that the records have.</summary>
    public static IEnumerable<SkinDefinition> GetAll(MatchRecords records)
    {
        var heroes = records.Get<HeroInfo>(hero => hero.clientId > 0).DistinctBy(hero => hero.clientId).ToArray();
        IEnumerable<SkinDefinition> all =
        [
            .. from hero in heroes
               from skin in hero.skin?.items ?? []
               select Of(hero, skin),
            .. from race in heroes.Select(hero => hero.race).OfType<RaceInfo>()
               from skin in race.skinsInfo?.items ?? []
               select new SkinDefinition(GiftType.SkinHeroUnit, race.clientId, skin.skinIndex) { season = FindSeason(skin.challengeSeasons) },
            .. from building in records.Get<BuildingParametersInfo>()
               from skin in building.skinsInfo?.items ?? []
               let race = Array.Find(heroes, hero => hero.clientId == skin.heroId)?.race
               where race != null
               select new SkinDefinition(GiftType.SkinHeroBuilding, race.clientId, skin.skinIndex) { season = FindSeason(skin.challengeSeasons) },
        ];
        return all.Distinct();
    }

    public static SkinDefinition Of(HeroInfo hero, SkinsHeroInfo.Item skin) => new(GiftType.SkinHero, hero.clientId, skin.skinIndex)
    {
        season = FindSeason((hero.skin!.Find(skin.substituteFor) ?? skin).challengeSeasons), substituteFor = skin.substituteFor,
    };

    /// <summary>
    /// All looks, except those from the pass of a season that has yet to end for the first time. If a look has a copy, only one of the two is
    /// included: the original if the player has it, otherwise the copy.
    /// </summary>
    public static IEnumerable<SkinDefinition> GetAvailable(CallContext context)
    {
        var all = GetAll(context.server.records).Where(skin => !skin.IsToCome(context)).ToArray();
        var originals = all.Where(skin => skin.substituteFor > 0).Select(copy => (copy.type, copy.owner, copy.substituteFor)).ToHashSet();
        return all.Where(skin => originals.Contains((skin.type, skin.owner, skin.index)) ? context.person.wardrobe.Has(skin) : skin.IsFor(context));
    }

    /// <summary>Describes the look to the client; null if none of the player's heroes can use it.</summary>
    public CargoTO? Show(CallContext context)
        => context.person.heroes.Find(hero => owner == FindOwner(type, context.server.records, hero.clientId)) is { } hero
            ? GiftKinds.Make(type, hero.clientId, index) : null;

    /// <summary>The owner of a hero's looks of this type: the number of the hero, or of the hero's people.</summary>
    public static int FindOwner(GiftType type, MatchRecords records, int hero)
        => type == GiftType.SkinHero ? hero : records.FindHero(hero)?.race?.clientId ?? 0;

    /// <summary>Whether the season of the look has yet to end for the first time.</summary>
    public bool IsToCome(CallContext context) => season >= context.person.season.id && season > 0;

    /// <summary>
    /// Whether the player can get the look. A copy is only for players who lack the original, and only after the season of the original.
    /// </summary>
    public bool IsFor(CallContext context)
        => substituteFor == 0 || (!IsToCome(context) && !context.person.wardrobe.Has(this with { index = substituteFor }));

    private static int FindSeason(ChallengeSeason[]? seasons)
        => seasons?.FirstOrDefault(season => season.challengeId == ChallengesTO.BattlePass).seasonId ?? 0;
}
