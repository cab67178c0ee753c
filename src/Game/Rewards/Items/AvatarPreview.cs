using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Previews portraits with the player's own border, and borders around the player's own portrait.</summary>
internal static class AvatarPreview
{
    public static bool IsLook(this CargoTO reward) => (GiftType)reward.type is GiftType.Avatar or GiftType.Border;

    public static void TryOn(this ProfileAvatarComponent portrait, CargoTO look)
    {
        var (player, id) = (SocialUtils.player, CraftManager.GetGiftId(look));
        if ((GiftType)look.type == GiftType.Avatar) portrait.SetInfo(id, player.avatarBorderIndex);
        else portrait.SetInfo(player.avatarIndex, id);
    }
}
