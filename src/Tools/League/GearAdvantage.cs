using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Managers.Multiplayer;

namespace Tools.League;

/// <summary>What somebody wins by what their hero wears: all the best, a single kind, or a single artifact.</summary>
internal static class GearAdvantage
{
    private const double LeastBest = 0.65, MostBest = 0.8, LeastSingle = 0.48, MostSingle = 0.6;

    /// <summary>More than a bag has room for.</summary>
    private const int Copies = 3;

    public static IEnumerable<Advantage> GetAll(GearCatalog gear)
    {
        HeroInventoryItemInfo[] best
            = [.. gear.all.Where(piece => piece is ArtifactInfo || (piece.rarity == HeroInventoryItemRarity.LEGENDARY && piece.weight > 0))];
        yield return new("Best bag", LeastBest, MostBest, (user, hero) => Wear(user, hero, best));
        foreach (var kind in best.Where(piece => piece.group > 0))
            yield return new(Path.GetFileName(Path.GetDirectoryName(kind.name))!, LeastSingle, MostSingle, (user, hero) => Wear(user, hero, [kind]));
        foreach (var artifact in best.OfType<ArtifactInfo>())
            yield return new(Path.GetFileName(artifact.name), LeastSingle, MostSingle, (user, hero) => Wear(user, hero, [artifact]))
            {
                card = artifact.rules.Select(rule => (rule as ModSkill)?.skill ?? (rule as ReplaceSkill)?.skill).FirstOrDefault(card => card != null),
                talent = artifact.rules.OfType<ModSkill>().Select(rule => rule.talent).FirstOrDefault(talent => talent != null),
            };

        void Wear(Matching.UserInfo user, HeroInfo hero, IEnumerable<HeroInventoryItemInfo> pieces)
        {
            var all = pieces.Where(piece => piece.IsFor(hero.clientId)).SelectMany(piece => Enumerable.Repeat(piece, Copies)).ToArray();
            user.hero.gear = GearSearch.Lay(gear.Open(hero, [], []), all, gear);
        }
    }
}
