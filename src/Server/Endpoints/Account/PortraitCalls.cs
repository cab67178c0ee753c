using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The portrait of a player, and its border.</summary>
public static class PortraitCalls
{
    public static SaveAvatarResponseTO SaveAvatar(CallContext context, SaveAvatarTO request)
    {
        // heroes are portraits, too, and GetHero refuses those that the player doesn't have
        if (!context.person.avatars.Contains(request.avatarIndex)) context.GetHero(request.avatarIndex);
        return new SaveAvatarResponseTO { avatarIndex = context.person.avatar = request.avatarIndex };
    }

    public static SaveAvatarBorderResponseTO SaveBorder(CallContext context, SaveAvatarBorderTO request)
    {
        if (!context.HasBorder(request.avatarBorderIndex))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The player doesn't have this border");
        return new SaveAvatarBorderResponseTO { avatarBorderIndex = context.person.border = request.avatarBorderIndex };
    }
}
