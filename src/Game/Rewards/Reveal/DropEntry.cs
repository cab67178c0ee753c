using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>
/// One thing that the player has got. What several drops have brought is worked out once: the steps of the reveal, its counter and the sum
/// at its end all read the same list.
/// </summary>
public sealed record DropEntry(CargoTO cargo)
{
    /// <summary>The best comes last. <see cref="GiftType.None"/> stands for all that isn't named here.</summary>
    private static readonly GiftType[] order =
    [
        GiftType.MetaQuestDailyTokens, GiftType.MetaQuestWeeklyTokens, GiftType.ChallengePoint, GiftType.Currency, GiftType.Soul,
        GiftType.Card, GiftType.None, GiftType.Emotion, GiftType.Hero,
    ];

    /// <summary>A fifth of all that the player has.</summary>
    private const int MuchOfAll = 5;

    public GiftType kind => (GiftType)cargo.type;

    /// <summary>Which currency, hero or card it is.</summary>
    public int id => CraftManager.GetGiftId(cargo);

    public int count => CraftManager.GetGiftValue(cargo);

    public GameResource resource { get; } = GameResourcesManager.Get(cargo);

    /// <summary>A card or a piece of gear that the player has never had before.</summary>
    public bool isNew { get; } = cargo.card is { } card ? SocialUtils.player.skills.IsNew(card.skillId)
        : (GiftType)cargo.type is GiftType.HeroInventoryItem or GiftType.Artifact && CraftManager.IsNew(cargo);

    /// <summary>Only a number that grows: it flies to its counter, unless a chest is opened anyway.</summary>
    public bool isPlain => resource.info.effect != ResourceType.None && kind is not (GiftType.Soul or GiftType.Card);

    /// <summary>It deserves a moment of its own: something new, something that lets a hero or a card grow, or much of a resource.</summary>
    public bool isGreat => kind switch
    {
        GiftType.Card => isNew || SocialUtils.player.skills.GetSkillById(id)?.IsUpgradeAvailable(SocialUtils.player) != false,
        GiftType.Soul => SocialUtils.player.GetHeroItem(id)?.IsUpgradeAvailable(SocialUtils.player) != false,
        _ => !isPlain || count * MuchOfAll >= CraftManager.GetCounter(cargo).balance,
    };

    /// <summary>It is given in passing: it flies to its counter.</summary>
    public bool isPassing => isPlain || kind is GiftType.Soul or GiftType.Card && !isGreat;

    public HeroInfo? hero => kind is GiftType.Hero or GiftType.Soul ? HeroesManager.GetInfo(id) : null;

    /// <summary>A piece of gear, or an artifact.</summary>
    public HeroInventoryItemInfo? gear => resource.subject as HeroInventoryItemInfo;

    /// <summary>A certain look.</summary>
    public ProfileSkin? skin => ProfileSkin.Of(cargo);

    /// <summary>The player has already made something else of it.</summary>
    public bool isUsedUp => gear != null && SocialUtils.player.userStorage.GetItemAmountByClientId(gear.clientId) == 0;

    public HeroEquipSkillHeader? card => kind == GiftType.Card ? SkillsManager.GetSkill(id) : null;

    private bool isKnown
        => resource.info.type != GiftType.None
            && (resource.subject != null || kind is not (GiftType.Soul or GiftType.Card or GiftType.Emotion or GiftType.Hero));

    /// <summary>Without what brings nothing, and without what only a newer game knows.</summary>
    public static DropEntry[] Of(IEnumerable<DropItemResponseTO> drops)
        => [.. CraftManager.SumCargo(drops.SelectMany(drop => drop.slots ?? [])).Select(cargo => new DropEntry(cargo))
            .Where(entry => entry.isKnown && (entry.count > 0 || !CraftManager.IsGiftHasAmount(entry.kind)))
            .OrderByDescending(entry => entry.isPlain).ThenBy(entry => GetPlace(entry.kind)).ThenBy(entry => entry.gear?.rarity)
            .ThenBy(entry => entry.isNew).ThenBy(entry => entry.card?.rarity)];

    private static int GetPlace(GiftType kind) => Array.IndexOf(order, order.Contains(kind) ? kind : GiftType.None);
}
