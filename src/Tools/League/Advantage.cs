using VL2.Database;
using VL2.Managers.Multiplayer;

namespace Tools.League;

/// <summary>Something that one of two equals has grown, and how often it should win for them.</summary>
internal sealed record Advantage(string name, double least, double most, Action<Matching.UserInfo, HeroInfo> give)
{
    private const int Levels = 10, TopLevel = 30, LastRank = 3, LastSkillLevel = 3, LastTreeLevel = 5, LastCardLevel = 5;
    private const double LeastFelt = 0.65, MostFelt = 0.95, LeastSmall = 0.48, MostSmall = 0.6;

    /// <summary>The server evens it out, as where people meet.</summary>
    public bool isEvened { get; init; }

    /// <summary>Both take it along, whatever their hero begins with; none when it isn't about a single card.</summary>
    public HeroEquipSkillHeader? card { get; init; }

    /// <summary>Heroes who have it take it along.</summary>
    public HeroTalentSkillHeader? talent { get; init; }

    /// <param name="heroes">All whose bonuses somebody can have.</param>
    public static Advantage[] GetAll(IReadOnlyList<HeroInfo> heroes)
    {
        Advantage[] parts =
        [
            new("Ten levels", LeastFelt, MostFelt, (user, _) => user.hero.level += Levels),
            new("Last rank", LeastSmall, MostSmall, (user, _) => user.hero.rank = LastRank),
            new("Bonuses", LeastFelt, MostFelt,
                (user, _) => user.sharedModifiers = [.. heroes.SelectMany(hero => hero.sharedModifiers).Select(bonus => bonus.clientId)]),
            new("Own tree", LeastFelt, MostFelt,
                (user, _) => user.battlePassiveSkills = [.. Enum.GetValues<PassiveSkill>().Select(_ => LastTreeLevel)]),
            new("Hero's tree", LeastFelt, MostFelt, (user, hero) => user.hero.passiveSkills = [.. Learn(hero)]),
            new("Four cards", LeastSmall, MostSmall, (user, _) => Raise(user, _ => true)),
        ];
        return [.. parts, new("Among people", LeastSmall, MostSmall, GiveAll) { isEvened = true }];

        void GiveAll(Matching.UserInfo user, HeroInfo hero)
        {
            foreach (var part in parts) part.give(user, hero);
            user.hero.level = TopLevel;
        }
    }

    /// <summary>A single skill of heroes' trees, by the name of its file.</summary>
    public static Advantage Of(HeroPassiveInfo skill)
        => new(Path.GetFileName(skill.name), LeastSmall, MostSmall, (user, _) => user.hero.passiveSkills = [new(skill.clientId, LastSkillLevel)]);

    /// <summary>A single card, by the name of its file.</summary>
    public static Advantage Of(HeroEquipSkillHeader card)
        => new(Path.GetFileName(card.name), LeastSmall, MostSmall, (user, _) => Raise(user, own => own.clientId == card.clientId)) { card = card };

    private static void Raise(Matching.UserInfo user, Predicate<Matching.SkillChoice> isMeant)
        => user.hero.skills = [.. user.hero.skills!.Select(card => isMeant(card) ? card with { level = LastCardLevel } : card)];

    private static IEnumerable<Matching.PassiveLevel> Learn(HeroInfo hero)
        => hero.heroPassiveGraph!.grid.items.Where(cell => !cell.IsEmpty()).Select(cell => new Matching.PassiveLevel(cell.tag, LastSkillLevel));
}
