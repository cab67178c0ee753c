using KX.Content;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>A resource whose amount can be shown in a counter on the screen.</summary>
/// <param name="customId">
/// The id that distinguishes resources of the same type, such as the hero's id for souls; 0 for types with a single resource.
/// </param>
public readonly record struct ResourceEffectItem(ResourceType type, int customId = 0)
{
    public PictureId picture => type == ResourceType.Experience ? "icon/player-level" : resource.GetIcon();

    public GameResource resource => GameResourcesManager.Get(customId, gift);

    /// <summary>The amount that the player has.</summary>
    public int balance => SocialUtils.player.GetResourceValue(gift, customId);

    private GiftType gift => GameResourcesManager.FindType(type);

    /// <summary>The resource in which a part of a price is paid.</summary>
    public static ResourceEffectItem Of(PricePart part) => new(GameResourcesManager.Get(part.type).info.effect, part.customId);

    public static implicit operator ResourceEffectItem(ResourceType type) => new(type);
}
