using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;

namespace VL2.Profiles;

/// <summary>A player's avatar with its border and icon.</summary>
public sealed class ProfileAvatarComponent : WindowComponent
{
    // Sizes as shares of the width.
    private const float Face = 0.84f, Sign = 0.36f;

    /// <summary>The number of frames in the animation of a moving border.</summary>
    private const int Moments = 16;

    private static readonly AvatarInfo computer = new() { iconResource = "icon/clockwork", color = Theme.quiet };

    private AvatarInfo? avatar;
    private AvatarBorderInfo? border;
    private PictureId customIcon;

    /// <summary>The progress of the border's turn, from 0 to 1.</summary>
    private float round;

    public override string? description => $"image {avatar?.iconResource} {border?.iconResource}";

    public void SetInfo(UserProfile profile)
    {
        SetInfo(profile.avatarIndex, profile.avatarBorderIndex, profile.sharedData.customIcon);
        if (profile is not BotProfile botFriend) return;
        customIcon = computer.iconResource;
        if (!botFriend.info.portrait.isEmpty) avatar = new() { iconResource = botFriend.info.portrait, color = avatar?.color ?? Color.white };
    }

    public void SetInfo(int avatarId, int borderId, int customIconId = 0)
        => (avatar, border, customIcon) = (AvatarsManager.GetInfo(avatarId), AvatarsManager.GetBorder(borderId),
            AvatarsManager.GetCustomIcon(customIconId));

    /// <summary>Shows a person in the chat. Computer players from the friends list have their own look.</summary>
    public void SetSpeaker(long userId, int avatarId, int borderId)
    {
        if (FriendsManager.Find(userId) is BotProfile botFriend) SetInfo(botFriend);
        else SetInfo(avatarId, borderId);
    }

    /// <summary>Shows a border without an avatar, as in the shop.</summary>
    public void SetEmpty(AvatarBorderInfo border)
    {
        avatar = null;
        this.border = border;
        customIcon = default;
    }

    /// <summary>Shows a player's look. Computer players have a clockwork picture.</summary>
    public void SetInfo(PlayerLook look)
    {
        if (look.isComputer) (avatar, border, customIcon) = (computer, null, default);
        else SetInfo(look.avatar, look.border, look.sign);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (border is { roundSeconds: > 0 } && !LastInputDevice.isIdle) round = (round + Frame.UnscaledDeltaTime / border.roundSeconds) % 1;
    }

    /// <summary>For a moving border, repaints only the avatar's own area.</summary>
    public override void DrawTree(Painter painter)
    {
        var moves = active && border is { roundSeconds: > 0 };
        if (moves) painter.BeginRepaintRegion(new(position.x, position.y, size.x, size.y));
        base.DrawTree(painter);
        if (moves) painter.EndRepaintRegion();
    }

    protected override void Draw(Painter painter)
    {
        var width = MathF.Min(size.x, size.y);
        var bounds = new Rect((size.x - width) / 2, (size.y - width) / 2, width, width);
        var face = bounds.Inset(width * (1 - Face) / 2);
        if (avatar != null)
        {
            painter.Fill(face, avatar.color, face.width / 2);
            painter.PushClip(face, face.width / 2);
            Draw(painter, avatar.iconResource, face);
            painter.PopClip();
        }
        if (border != null) Draw(painter, border.iconResource, bounds, (int)(round * Moments) / (float)Moments);
        Draw(painter, customIcon, new(bounds.xMax - width * Sign, bounds.yMax - width * Sign, width * Sign, width * Sign));
    }

    private static void Draw(Painter painter, PictureId picture, Rect bounds, float moment = 0)
    {
        if (!picture.isEmpty) painter.Draw(painter.pictures.Get(picture, new(moment: moment)), bounds, Color.white, Color.white, ColorMode.Normal);
    }
}
