using VL2.Database;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>Another look than the first: of a hero, or of the soldiers or the houses of a people.</summary>
/// <param name="owner">The number of the hero or of the people.</param>
/// <param name="index">Its place among the looks of the same thing.</param>
internal sealed record Look(Type type, int owner, int index)
{
    /// <summary>In whose pass it lies, by its place in the year, from 1; 0 for all others.</summary>
    public int season { get; init; }

    /// <summary>All that the records have.</summary>
    public static IEnumerable<Look> GetAll(MatchRecords records)
    {
        var heroes = records.Get<HeroInfo>(hero => hero.clientId > 0).DistinctBy(hero => hero.clientId).ToArray();
        IEnumerable<Look> all =
        [
            .. from hero in heroes
               from skin in hero.skin?.items ?? []
               select new Look(Type.SkinHero, hero.clientId, skin.skinIndex) { season = FindSeason(skin.challengeSeasons) },
            .. from people in heroes.Select(hero => hero.race).OfType<RaceInfo>()
               from skin in people.skinsInfo?.items ?? []
               select new Look(Type.SkinHeroUnit, people.clientId, skin.skinIndex) { season = FindSeason(skin.challengeSeasons) },
            .. from building in records.Get<BuildingParametersInfo>()
               from skin in building.skinsInfo?.items ?? []
               let people = Array.Find(heroes, hero => hero.clientId == skin.heroId)?.race
               where people != null
               select new Look(Type.SkinHeroBuilding, people.clientId, skin.skinIndex) { season = FindSeason(skin.challengeSeasons) },
        ];
        return all.Distinct();
    }

    /// <summary>As somebody sees it who has a hero that can wear it; none for all others.</summary>
    public CargoTO? Show(Turn turn)
        => turn.person.heroes.Find(hero => owner == FindOwner(type, turn.server.records, hero.clientId)) is { } hero
            ? GiftTable.Make(type, hero.clientId, index) : null;

    /// <summary>The hero, or their people, by which looks of that type are kept.</summary>
    public static int FindOwner(Type type, MatchRecords records, int hero)
        => type == Type.SkinHero ? hero : records.FindHero(hero)?.race?.clientId ?? 0;

    /// <summary>Nobody can have it before its season.</summary>
    public bool IsToCome(Turn turn) => season >= turn.person.season.id && season > 0;

    private static int FindSeason(ChallengeSeason[]? seasons)
        => seasons?.FirstOrDefault(season => season.challengeId == ChallengesTO.BattlePass).seasonId ?? 0;
}
