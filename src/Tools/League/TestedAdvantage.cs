using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Managers.Multiplayer;

namespace Tools.League;

/// <summary>Something that one of two otherwise equal players has, with the range in which this player's share of victories should lie.</summary>
internal sealed record TestedAdvantage(string name, double least, double most, Action<Matching.UserInfo, HeroInfo> give)
{
    private const int Levels = 10, TopLevel = 30, LastRank = 3, LastSkillLevel = 3, LastTreeLevel = 5, LastCardLevel = 5;
    private const double MinFelt = 0.65, MaxFelt = 0.95, MinSmall = 0.48, MaxSmall = 0.6;

    /// <summary>Whether the advantage is balanced by the server's rules for matches between players.</summary>
    public bool isBalanced { get; init; }

    /// <summary>A card that both players use instead of the hero's own card in the same slot; null to keep all of the hero's own cards.</summary>
    public HeroEquipSkillHeader? card { get; init; }

    /// <summary>The talent that both players use if their hero has it; null for the hero's first talent.</summary>
    public HeroTalentSkillHeader? talent { get; init; }

    /// <param name="heroes">The heroes whose bonuses a player can have.</param>
    public static TestedAdvantage[] GetAll(IReadOnlyList<HeroInfo> heroes)
    {
        TestedAdvantage[] parts =
        [
            new("Ten levels", MinFelt, MaxFelt, (user, _) => user.hero.level += Levels),
            new("Last rank", MinSmall, MaxSmall, (user, _) => user.hero.rank = LastRank),
            new("Bonuses", MinFelt, MaxFelt,
                (user, _) => user.sharedModifiers = [.. heroes.SelectMany(hero => hero.sharedModifiers).Select(bonus => bonus.clientId)]),
            new("Own tree", MinFelt, MaxFelt, (user, _) => user.battlePassiveSkills = [.. Enum.GetValues<PassiveSkill>().Select(_ => LastTreeLevel)]),
            new("Hero's tree", MinFelt, MaxFelt, (user, hero) => user.hero.passiveSkills = [.. Learn(hero)]),
            new("Four cards", MinSmall, MaxSmall, (user, _) => Raise(user, _ => true)),
        ];
        return [.. parts, new("Everything", MinFelt, 1, GiveAll), new("Balanced", MinSmall, MaxSmall, GiveAll) { isBalanced = true }];

        void GiveAll(Matching.UserInfo user, HeroInfo hero)
        {
            foreach (var part in parts) part.give(user, hero);
            user.hero.level = TopLevel;
        }
    }

    /// <summary>The advantage of a single skill from the heroes' trees, named like its file.</summary>
    public static TestedAdvantage Of(HeroPassiveInfo skill)
        => new(Path.GetFileName(skill.name), MinSmall, MaxSmall, (user, _) => user.hero.passiveSkills = [new(skill.clientId, LastSkillLevel)]);

    /// <summary>The advantage of a higher level of a single card, named like the card's file.</summary>
    public static TestedAdvantage Of(HeroEquipSkillHeader card)
        => new(Path.GetFileName(card.name), MinSmall, MaxSmall, (user, _) => Raise(user, own => own.clientId == card.clientId)) { card = card };

    private static void Raise(Matching.UserInfo user, Predicate<Matching.SkillChoice> isMeant)
        => user.hero.skills = [.. user.hero.skills!.Select(card => isMeant(card) ? card with { level = LastCardLevel } : card)];

    private static IEnumerable<Matching.PassiveLevel> Learn(HeroInfo hero)
        => hero.heroPassiveGraph!.grid.items.Where(cell => !cell.IsEmpty()).Select(cell => new Matching.PassiveLevel(cell.tag, LastSkillLevel));
}

/// <summary>The advantages of gear: the best of everything, a single kind, or a single artifact.</summary>
internal static class GearAdvantage
{
    private const double MinBest = 0.65, MaxBest = 0.8, MinSingle = 0.48, MaxSingle = 0.6;

    /// <summary>The most copies of a piece that a hero wears.</summary>
    private const int Copies = 3;

    public static IEnumerable<TestedAdvantage> GetAll(GearCatalog gear)
    {
        HeroInventoryItemInfo[] best
            = [.. gear.all.Where(piece => piece is ArtifactInfo || (piece.rarity == HeroInventoryItemRarity.LEGENDARY && piece.weight > 0))];
        yield return new("Best bag", MinBest, MaxBest, (user, hero) => Wear(user, hero, best));
        foreach (var kind in best.Where(piece => piece.group > 0))
            yield return new(Path.GetFileName(Path.GetDirectoryName(kind.name))!, MinSingle, MaxSingle, (user, hero) => Wear(user, hero, [kind]));
        foreach (var artifact in best.OfType<ArtifactInfo>())
            yield return new(Path.GetFileName(artifact.name), MinSingle, MaxSingle, (user, hero) => Wear(user, hero, [artifact]))
            {
                card = artifact.rules.Select(rule => (rule as ModSkill)?.skill ?? (rule as ReplaceSkill)?.skill).FirstOrDefault(card => card != null),
                talent = artifact.rules.OfType<ModSkill>().Select(rule => rule.talent).FirstOrDefault(talent => talent != null),
            };

        void Wear(Matching.UserInfo user, HeroInfo hero, IEnumerable<HeroInventoryItemInfo> pieces)
        {
            var all = pieces.Where(piece => piece.IsFor(hero.clientId)).SelectMany(piece => Enumerable.Repeat(piece, Copies)).ToArray();
            user.hero.gear = GearOptimizer.Optimize(gear.Open(hero, [], []), all, gear);
        }
    }
}
