using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>
/// One thing that the player has got. What several drops have brought is worked out once: the steps of the reveal, its counter and the sum at its end
/// all read the same list.
/// </summary>
public sealed record DropEntry(CargoTO cargo)
{
    /// <summary>
    /// The order in which kinds of things are shown, the best last. <see cref="GiftType.None"/> stands for all that isn't named here.
    /// </summary>
    private static readonly GiftType[] order =
    [
        GiftType.MetaQuestDailyTokens, GiftType.MetaQuestWeeklyTokens, GiftType.ChallengePoint, GiftType.Currency, GiftType.Soul,
        GiftType.Card, GiftType.None, GiftType.Emotion, GiftType.Hero,
    ];

    /// <summary>How much of a resource is much: at least a fifth of what the player has then.</summary>
    private const int MuchOfAll = 5;

    public GiftType kind => (GiftType)cargo.type;

    /// <summary>The number of the currency, hero or card.</summary>
    public int id => CraftManager.GetGiftId(cargo);

    public int count => CraftManager.GetGiftValue(cargo);

    public GameResource resource { get; } = GameResourcesManager.Get(cargo);

    /// <summary>Whether it is a card or a piece of gear that the player has never had before.</summary>
    public bool isNew { get; } = cargo.card is { } card ? SocialUtils.player.skills.IsNew(card.skillId)
        : (GiftType)cargo.type is GiftType.HeroInventoryItem or GiftType.Artifact && CraftManager.IsNew(cargo);

    /// <summary>Whether it is only a number that grows. Then it flies to its counter, unless a chest is opened anyway.</summary>
    public bool isPlain => resource.info.effect != ResourceType.None && kind is not (GiftType.Soul or GiftType.Card);

    /// <summary>Whether the player gets to know it on a page of its own. Numbers, souls and copies lie together.</summary>
    public bool isSurprise => kind == GiftType.Card ? isNew : !isPlain && kind != GiftType.Soul;

    /// <summary>
    /// Whether the thing is shown also if it has come without a chest: it is new, lets a hero or a card grow, or is much of a resource.
    /// </summary>
    public bool isGreat => kind switch
    {
        GiftType.Card => isNew || SocialUtils.player.skills.GetSkillById(id)?.IsUpgradeAvailable(SocialUtils.player) != false,
        GiftType.Soul => SocialUtils.player.GetHeroItem(id)?.IsUpgradeAvailable(SocialUtils.player) != false,
        _ => !isPlain || count * MuchOfAll >= CraftManager.GetCounter(cargo).balance,
    };

    /// <summary>Whether the thing is given in passing, and only flies to its counter.</summary>
    public bool isPassing => isPlain || (kind is GiftType.Soul or GiftType.Card && !isGreat);

    public HeroInfo? hero => kind is GiftType.Hero or GiftType.Soul ? HeroesManager.GetInfo(id) : null;

    /// <summary>The piece of gear or the artifact that it is; null for other things.</summary>
    public HeroInventoryItemInfo? gear => resource.subject as HeroInventoryItemInfo;

    /// <summary>The look that it is; null for other things, and for a look that chance will choose.</summary>
    public ProfileSkin? skin => ProfileSkin.Of(cargo);

    /// <summary>Whether the player has already made something else of it.</summary>
    public bool isUsedUp => gear != null && SocialUtils.player.userStorage.GetItemAmountByClientId(gear.clientId) == 0;

    public HeroEquipSkillHeader? card => kind == GiftType.Card ? SkillsManager.GetSkill(id) : null;

    private bool isKnown
        => resource.info.type != GiftType.None
            && (resource.subject != null || kind is not (GiftType.Soul or GiftType.Card or GiftType.Emotion or GiftType.Hero));

    /// <summary>Sums up drops, without what brings nothing, and without what only a newer game knows.</summary>
    public static DropEntry[] Of(IEnumerable<DropItemResponseTO> drops)
        => [.. CraftManager.SumCargo(drops.SelectMany(GetSeen)).Select(cargo => new DropEntry(cargo))
            .Where(entry => entry.isKnown && (entry.count > 0 || !CraftManager.IsGiftHasAmount(entry.kind)))
            .OrderByDescending(entry => entry.isPlain).ThenBy(entry => GetPlace(entry.kind)).ThenBy(entry => entry.gear?.rarity)
            .ThenBy(entry => entry.isNew).ThenBy(entry => entry.card?.rarity)];

    private static IEnumerable<CargoTO> GetSeen(DropItemResponseTO drop)
        => (drop.slots ?? []).Where(cargo => drop.chestId == 0 || !GameResourcesManager.Get(cargo).gathersSilently);

    private static int GetPlace(GiftType kind) => Array.IndexOf(order, order.Contains(kind) ? kind : GiftType.None);
}
