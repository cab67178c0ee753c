using Server.Economy;
using Server.People;
using VL2.Database;
using VL2.Database.Managers;
using VL2.ServerApi;

namespace Tools.Economy.Rules;

/// <summary>Every skin must be obtainable, from the pass of a season or elsewhere in the economy.</summary>
internal sealed class SkinValidator : EconomyValidator
{
    protected override void Check()
    {
        var heroes = DatabaseManager.GetFiltered<HeroInfo>().ToArray();
        var given = GetAll<Skin>().Select(skin => (skin.of, owner: FindOwner(skin.of, skin.id), skin.look))
            .Concat(GetAll<SkinPieces>().Select(pieces => (of: GiftType.SkinHeroUnit, owner: pieces.raceId, look: pieces.skinIndex))).ToHashSet();
        foreach (var hero in heroes)
        {
            foreach (var item in hero.skin?.items ?? [])
                Expect(GiftType.SkinHero, hero.clientId, item.skinIndex, (hero.skin!.Find(item.substituteFor) ?? item).challengeSeasons);
            foreach (var item in hero.race?.skinsInfo?.items ?? [])
                Expect(GiftType.SkinHeroUnit, hero.race!.clientId, item.skinIndex, item.challengeSeasons);
            foreach (var item in hero.race?.buildings?[0].parameters?.skinsInfo?.items ?? [])
                Expect(GiftType.SkinHeroBuilding, hero.race!.clientId, item.skinIndex, item.challengeSeasons);
        }
        var seasons = heroes.SelectMany(hero => hero.skin?.items ?? []).SelectMany(item => item.challengeSeasons ?? [])
            .Where(season => season.challengeId == ChallengesTO.BattlePass).Select(season => season.seasonId).Order();
        this.Expect(seasons.SequenceEqual(Enumerable.Range(1, economy.seasonPass.seasonsInYear)), economy.seasonPass,
            $"Each of the {economy.seasonPass.seasonsInYear} seasons needs one look, and has {string.Join(", ", seasons)}");

        void Expect(GiftType type, int owner, int look, ChallengeSeason[]? seasons)
            => this.Expect(seasons?.Length > 0 || given.Contains((type, owner, look)), economy.shop,
                $"Players can't get look {look} of {type} {owner}: add it to something that is sold or earned", nameof(economy.shop.skins));

        int FindOwner(GiftType type, int hero)
            => type == GiftType.SkinHero ? hero : Array.Find(heroes, info => info.clientId == hero)?.race?.clientId ?? 0;
    }
}
