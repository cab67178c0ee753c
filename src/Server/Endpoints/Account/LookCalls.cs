using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The portrait of a player, and its border.</summary>
public static class LookCalls
{
    public static SaveAvatarResponseTO SaveAvatar(Turn turn, SaveAvatarTO request)
    {
        // heroes are portraits, too, and GetHero refuses those that the player doesn't have
        if (!turn.person.avatars.Contains(request.avatarIndex)) turn.GetHero(request.avatarIndex);
        return new SaveAvatarResponseTO { avatarIndex = turn.person.avatar = request.avatarIndex };
    }

    public static SaveAvatarBorderResponseTO SaveBorder(Turn turn, SaveAvatarBorderTO request)
    {
        if (!turn.HasBorder(request.avatarBorderIndex))
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "You don't have this border");
        return new SaveAvatarBorderResponseTO { avatarBorderIndex = turn.person.border = request.avatarBorderIndex };
    }
}
