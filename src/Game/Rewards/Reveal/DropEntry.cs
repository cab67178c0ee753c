using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A reward that the player has received, summed up over all drops.</summary>
public sealed record DropEntry(CargoTO cargo)
{
    /// <summary>The types from the least to the most valuable. <see cref="GiftType.None"/> stands for all types that aren't listed.</summary>
    private static readonly GiftType[] order =
    [
        GiftType.MetaQuestDailyTokens, GiftType.MetaQuestWeeklyTokens, GiftType.ChallengePoint, GiftType.Currency, GiftType.Soul,
        GiftType.Card, GiftType.None, GiftType.Emotion, GiftType.Hero,
    ];

    /// <summary>The divisor for large amounts: an amount is large if it is at least a fifth of the player's new balance.</summary>
    private const int MuchOfAll = 5;

    public GiftType kind => (GiftType)cargo.type;

    /// <summary>The id of the currency, hero, card or other thing.</summary>
    public int id => CraftManager.GetGiftId(cargo);

    public int count => CraftManager.GetGiftValue(cargo);

    public GameResource resource { get; } = GameResourcesManager.Get(cargo);

    /// <summary>Whether the reward is a card, a piece of gear or an artifact that the player never had before.</summary>
    public bool isNew { get; } = cargo.card is { } card ? SocialUtils.player.skills.IsNew(card.skillId)
        : (GiftType)cargo.type is GiftType.HeroInventoryItem or GiftType.Artifact && CraftManager.IsNew(cargo);

    /// <summary>Whether the reward is only an amount of a resource that has a counter.</summary>
    public bool isPlain => resource.info.effect != ResourceType.None && kind is not (GiftType.Soul or GiftType.Card);

    /// <summary>Whether the reward is more than an amount of resources, souls or copies of a known card.</summary>
    public bool isSurprise => kind == GiftType.Card ? isNew : !isPlain && kind != GiftType.Soul;

    /// <summary>Whether the reward is especially valuable, such as a new card or a large amount of a resource.</summary>
    public bool isGreat => kind switch
    {
        GiftType.Card => isNew || SocialUtils.player.skills.GetSkillById(id)?.IsUpgradeAvailable(SocialUtils.player) != false,
        GiftType.Soul => SocialUtils.player.GetHeroItem(id)?.IsUpgradeAvailable(SocialUtils.player) != false,
        _ => !isPlain || count * MuchOfAll >= CraftManager.GetCounter(cargo).balance,
    };

    /// <summary>Whether the reward alone isn't worth a reveal, and can just fly to its counter.</summary>
    public bool isMinor => isPlain || (kind is GiftType.Soul or GiftType.Card && !isGreat);

    public HeroInfo? hero => kind is GiftType.Hero or GiftType.Soul ? HeroesManager.GetInfo(id) : null;

    /// <summary>The piece of gear or artifact; null for other rewards.</summary>
    public HeroInventoryItemInfo? gear => resource.subject as HeroInventoryItemInfo;

    /// <summary>The skin that the reward contains; null for other rewards, and for random skins.</summary>
    public ProfileSkin? skin => ProfileSkin.Of(cargo);

    /// <summary>Whether the piece of gear was merged or taken apart already.</summary>
    public bool isUsedUp => gear != null && SocialUtils.player.userStorage.GetItemAmountByClientId(gear.clientId) == 0;

    public HeroEquipSkillHeader? card => kind == GiftType.Card ? SkillsManager.GetSkill(id) : null;

    /// <summary>Whether the player has earned the reward with medals, while other rewards of the same reveal have another source.</summary>
    public bool isForMedals { get; private init; }

    private bool isKnown
        => resource.info.type != GiftType.None
            && (resource.subject != null || kind is not (GiftType.Soul or GiftType.Card or GiftType.Emotion or GiftType.Hero));

    /// <summary>Sums up the rewards to show, with the most valuable last.</summary>
    public static DropEntry[] Of(IEnumerable<DropItemResponseTO> drops)
    {
        CargoTO[] others = [.. drops.Where(drop => drop.medals == null).SelectMany(GetSeen)];
        return [.. CraftManager.SumCargo(drops.SelectMany(GetSeen))
            .Select(cargo => new DropEntry(cargo) { isForMedals = others.Length > 0 && !others.Any(other => GiftKinds.AreSame(other, cargo)) })
            .Where(entry => entry.isKnown && (entry.count > 0 || !CraftManager.IsGiftHasAmount(entry.kind)))
            .OrderByDescending(entry => entry.isPlain).ThenBy(entry => GetPlace(entry.kind)).ThenBy(entry => entry.gear?.rarity)
            .ThenBy(entry => entry.isNew).ThenBy(entry => entry.card?.rarity)];
    }

    private static IEnumerable<CargoTO> GetSeen(DropItemResponseTO drop)
        => (drop.slots ?? []).Where(cargo => drop.chestId == 0 || !GameResourcesManager.Get(cargo).gathersSilently);

    private static int GetPlace(GiftType kind) => Array.IndexOf(order, order.Contains(kind) ? kind : GiftType.None);
}
