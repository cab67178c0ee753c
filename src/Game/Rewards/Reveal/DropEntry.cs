using VL2.Accounts;
using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Rewards;

/// <summary>
/// One thing that the player has got. What several drops have brought is worked out once: the steps of the reveal, its counter and the sum
/// at its end all read the same list.
/// </summary>
/// <param name="id">Which currency, hero or card it is.</param>
/// <param name="surplus">How many more there were than anybody needs.</param>
/// <param name="isNew">The player has never had it before.</param>
public sealed record DropEntry(Type kind, int id, int count, int surplus = 0, bool isNew = false)
{
    /// <summary>The best comes last.</summary>
    private static readonly Type[] order =
        [Type.MetaQuestDailyTokens, Type.MetaQuestWeeklyTokens, Type.ChallengePoint, Type.Currency, Type.Soul, Type.Card, Type.Emotion, Type.Hero];

    /// <summary>Only a number that grows: it flies to its counter, unless a chest is opened anyway.</summary>
    public bool isPlain => kind is not (Type.Soul or Type.Card or Type.Emotion or Type.Hero);

    public CargoTO cargo => CraftManager.MakeCargo(kind, id, count);

    public GameResource resource => GameResourcesManager.Get(cargo);

    public HeroInfo? hero => kind is Type.Hero or Type.Soul ? HeroesManager.GetInfo(id) : null;

    public HeroEquipSkillHeader? card => kind == Type.Card ? SkillsManager.GetSkill(id) : null;

    private bool isKnown => kind == Type.Currency ? CurrencyInfo.Find(id) != null : isPlain || resource.subject != null;

    /// <summary>Without what brings nothing, and without what only a newer game knows.</summary>
    public static DropEntry[] Of(IEnumerable<DropItemResponseTO> drops)
        => [.. drops.SelectMany(Of).Where(entry => entry.count + entry.surplus > 0 && entry.isKnown)
            .GroupBy(entry => (entry.kind, entry.id)).Select(Join)
            .OrderBy(entry => Array.IndexOf(order, entry.kind)).ThenBy(entry => entry.isNew).ThenBy(entry => entry.card?.rarity)];

    private static IEnumerable<DropEntry> Of(DropItemResponseTO drop)
    {
        var cards = SocialUtils.player.skills;
        return
        [
            new(Type.MetaQuestDailyTokens, 0, drop.metaQuestDailyTokens),
            new(Type.MetaQuestWeeklyTokens, 0, drop.metaQuestWeeklyTokens),
            .. (drop.challengePoints ?? []).Select(points => new DropEntry(Type.ChallengePoint, points.challengeId, points.count)),
            .. (drop.currencies ?? []).Select(money => new DropEntry(Type.Currency, money.clientId, money.count)),
            .. (drop.souls ?? []).Select(souls => new DropEntry(Type.Soul, souls.heroId, souls.count)),
            .. (drop.cards ?? []).Select(card => new DropEntry(Type.Card, card.skillId, card.count, card.burntCount, cards.IsNew(card.skillId))),
            .. (drop.emotions ?? []).Select(emotion => new DropEntry(Type.Emotion, emotion.id, 1, isNew: true)),
            .. (drop.heroes ?? []).Select(hero => new DropEntry(Type.Hero, hero, 1, isNew: true)),
        ];
    }

    private static DropEntry Join(IEnumerable<DropEntry> same)
        => same.Aggregate((sum, entry) => sum with { count = sum.count + entry.count, surplus = sum.surplus + entry.surplus });
}
