using VL2.Profiles;
using VL2.ServerApi;
using VL2.ServerApi.Gifts;

namespace VL2.Rewards;

/// <summary>Creates, sums and shows rewards. The differences between the types of rewards are defined in the <see cref="GiftKinds"/>.</summary>
public static partial class CraftManager
{
    /// <summary>
    /// Sums up rewards that differ only in their amount, in the order in which they first occur. The original cargoes aren't changed.
    /// </summary>
    public static CargoTO[] SumCargo(IEnumerable<CargoTO> cargoes) => GiftKinds.Sum(cargoes);

    /// <param name="id">The id of the hero, chest or other thing.</param>
    /// <param name="subId">The id of the activity, for its tokens.</param>
    public static CargoTO MakeCargo(GiftType type, int id, int value, int subId = 0)
    {
        if (type == GiftType.LiveActivityToken && subId == 0) subId = id;
        return CurrencyInfo.Find(type) is { } currency ? GiftKinds.Make(GiftType.Currency, currency.clientId, value, subId)
            : GiftKinds.Make(type, id, value, subId);
    }

    /// <summary>The part of the cargo that describes the reward; null if there is none, as for currencies.</summary>
    public static GiftBase? GetGift(CargoTO reward) => GiftKinds.Get(reward).GetGift(reward);

    public static int GetGiftId(CargoTO reward) => GiftKinds.Get(reward).GetId(reward);

    public static int GetGiftValue(CargoTO reward, GiftType? cargoType = null) => GiftKinds.Get(cargoType ?? (GiftType)reward.type).GetValue(reward);

    /// <summary>Whether an amount is shown for the type.</summary>
    public static bool IsGiftHasAmount(GiftType type) => GiftKinds.Get(type).hasAmount;

    /// <summary>The type of the counter to which the reward flies; <see cref="ResourceType.None"/> if it has no counter.</summary>
    public static ResourceType GetGiftResourceType(CargoTO cargo) => GameResourcesManager.Get(cargo).info.effect;

    /// <summary>The possible contents of a chest in a league; empty if the server hasn't sent them.</summary>
    public static ChestsConfigTO.ChestConfigTO GetChestConfig(int clientId, int league)
        => ServerTables.instance.chests.data.chestConfigs?.FirstOrDefault(chest => chest.clientId == clientId && chest.league == league) ?? new();

    /// <summary>Whether the reward is a card, hero, emotion, artifact or piece of gear that is new to the player.</summary>
    public static bool IsNew(CargoTO reward)
    {
        var player = SocialUtils.player;
        return GetGift(reward) switch
        {
            Card { skillId: > 0 } card => (GiftType)reward.type == GiftType.Card // boosters are also of the class Card
                && (player.skills.IsNew(card.skillId) || player.skills.GetSkillById(card.skillId) is not { level: > 0 }),
            Hero hero => player.GetHeroItem(hero.heroId) is not { level: > 0 },
            Emotion emotion => !player.availableEmotions.Contains(emotion.id),
            HeroInventoryItem { id: > 0 } item => IsNew(item.id),
            Artifact { clientId: > 0 } artifact => IsNew(artifact.clientId),
            _ => false,
        };

        bool IsNew(int gear) => player.newGear.Contains(gear) || !player.heroInventoryOpenedItems.Contains(gear);
    }
}
