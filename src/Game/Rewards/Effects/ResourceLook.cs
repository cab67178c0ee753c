using KX.Content;
using VL2.Heroes;
using VL2.Database;
using VL2.Profiles;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Rewards;

/// <summary>How a resource is called and drawn on its way and on its counter.</summary>
/// <param name="gift">As what the profile counts it.</param>
internal sealed record ResourceLook(Type gift, PictureId picture, LocalizationKey title)
{
    public static ResourceLook Of(ResourceEffectItem item)
    {
        var gift = item.type switch
        {
            ResourceType.Gold => Type.Gold,
            ResourceType.Gems => Type.Gems,
            ResourceType.Runes => Type.Runes,
            ResourceType.SpareParts => Type.SpareParts,
            ResourceType.LiveActivityTokens => Type.LiveActivityToken,
            ResourceType.HeroSouls => Type.Soul,
            ResourceType.HeroSkillPoints => Type.HeroSkillPoints,
            ResourceType.ChallengePoints => Type.ChallengePoint,
            ResourceType.ChallengeTokens => Type.ChallengeToken,
            _ => Type.None,
        };
        if (CurrencyInfo.Find(gift) is { } currency) return new(gift, currency.iconResource, currency.title);
        return item.type switch
        {
            ResourceType.HeroSouls when HeroesManager.GetInfo(item.customId) is { } hero => new(gift, hero.GetIconResource(IconSize.Small), "Gain|Souls"),
            ResourceType.Rating => new(gift, "icon/cup", "Gain|Rating"),
            ResourceType.Experience => new(gift, "icon/star", "Gain|Experience"),
            _ => new(gift, "icon/ticket", "Gain|PassPoints"),
        };
    }
}
