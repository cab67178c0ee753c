using KX.Engine;
using Stage.Texts;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.ServerApi.Gifts;

namespace VL2.Rewards;

/// <summary>Finds the names and pictures of rewards and prices.</summary>
public static class GameResourcesManager
{
    public static GameResource Get(CargoTO cargo)
        => (GiftType)cargo.type == GiftType.Currency
            ? Get(cargo.currency) with { text = GetText(cargo) }
            : new(FindInfo((GiftType)cargo.type, IsOfEvent(cargo)), CraftManager.GetGiftValue(cargo), FindSubject(CraftManager.GetGift(cargo)))
            {
                look = ProfileSkin.Of(cargo), text = GetText(cargo),
            };

    public static GameResource Get(CurrencyTO currency) => new(CurrencyInfo.Find(currency.clientId) ?? FindInfo(GiftType.None), currency.count);

    public static GameResource Get(GiftType type) => new(FindInfo(type), value: 0);

    /// <param name="id">The id of the hero, chest or other thing.</param>
    public static GameResource Get(int id, GiftType type, int value = 0) => Get(CraftManager.MakeCargo(type, id, value));

    /// <summary>Whether the player can't use any of the things yet.</summary>
    public static bool AreTooEarly(CargoTO[] things) => things.Length > 0 && Array.TrueForAll(things, thing => Get(thing).isTooEarly);

    /// <summary>
    /// Whether the player doesn't know a part of the price yet, such as gems before there is a market. Nothing is offered for such a price.
    /// </summary>
    public static bool IsTooEarly(CostTO[] price) => Array.Exists(PricePart.Of(price), part => Get(part.customId, part.type).isTooEarly);

    /// <summary>Finds the type of reward that makes this resource fly to its counter.</summary>
    public static GiftType FindType(ResourceType effect)
        => DatabaseManager.GetFilteredFirst<GameResourceInfo>(info => info.effect == effect)?.type ?? GiftType.None;

    private static string? GetText(CargoTO cargo) => string.IsNullOrEmpty(cargo.l10n) ? cargo.text : Localization.Get(cargo.l10n);

    private static bool IsOfEvent(CargoTO cargo)
        => (cargo.challengePoint?.challengeId ?? cargo.eventPass?.challengeId ?? ChallengesTO.BattlePass) != ChallengesTO.BattlePass;

    /// <summary>Finds the record of a type. Types unknown to this version of the game are shown as a surprise.</summary>
    private static GameResourceInfo FindInfo(GiftType type, bool isOfEvent = false)
    {
        if (DatabaseManager.GetFilteredFirst<GameResourceInfo>(info => info.type == type && info.isOfEvent == isOfEvent) is { } found) return found;
        Log.Warning($"GameResource is null for cargo type {type}");
        return DatabaseManager.GetFilteredFirst<GameResourceInfo>(info => info.type == GiftType.None)!;
    }

    private static IDatabaseItemInfo? FindSubject(GiftBase? gift) => gift switch
    {
        Chest chest => ChestsManager.GetItem(chest.id),
        Hero hero => HeroesManager.GetInfo(hero.heroId),
        Soul soul => HeroesManager.GetInfo(soul.heroId),
        SkillPoint point => HeroesManager.GetInfo(point.heroId),
        SkinHero skin => SkinsManager.GetHeroSkin(skin.heroId, skin.value),
        SkinHeroUnit skin => SkinsManager.GetUnitSkin(skin.heroId, skin.value),
        SkinHeroBuilding skin => SkinsManager.GetBuildingSkin(skin.heroId, skin.value),
        SkinRaceUnitPart part => ProfileSkin.OfSoldiers(part.raceId, part.skinIndex)?.info,
        HeroInventoryItem item => DatabaseManager.GetFilteredFirst<HeroInventoryItemInfo>(info => info.clientId == item.id),
        Artifact artifact => HeroInventoryManager.Find(artifact.clientId),
        ArtifactShard shard => DatabaseManager.GetFilteredFirst<ShardInfo>(info => info.clientId == shard.rarity),
        Avatar avatar => AvatarsManager.GetInfo(avatar.id),
        Border border => AvatarsManager.GetBorder(border.id),
        Card card => SkillsManager.GetSkill(card.skillId)?.skill?.skillDescription,
        Emotion emotion => DatabaseManager.GetFilteredFirst<EmotionInfo>(info => info.clientId == emotion.id),
        CampaignEpisode treasure => DatabaseManager.GetFilteredFirst<CampaignMapInfo>(campaign => $"{campaign.groupId}" == treasure.episodeId),
        Trophy trophy => DatabaseManager.GetFilteredFirst<ThingInfo>(info => info.clientId == trophy.icon),
        _ => null,
    };
}
