using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;

namespace VL2.Profiles;

/// <summary>The picture of a person in its border, with the sign that they have chosen.</summary>
public sealed class ProfileAvatarComponent : WindowComponent
{
    // Sizes as parts of the width.
    private const float Face = 0.84f, Sign = 0.36f;

    /// <summary>The number of pictures in which the round of a moving border is painted.</summary>
    private const int Moments = 16;

    private static readonly AvatarInfo computer = new() { iconResource = "icon/clockwork", color = Theme.quiet };

    private AvatarInfo? avatar;
    private AvatarBorderInfo? border;
    private PictureId customIcon;

    /// <summary>How much of the border's round is over, from 0 to 1.</summary>
    private float round;

    public override string? description => $"image {avatar?.iconResource} {border?.iconResource}";

    public void SetInfo(UserProfile profile)
    {
        SetInfo(profile.avatarIndex, profile.avatarBorderIndex, profile.sharedData.customIcon);
        if (profile is not BotProfile neighbour) return;
        customIcon = computer.iconResource;
        if (!neighbour.info.portrait.isEmpty) avatar = new() { iconResource = neighbour.info.portrait, color = avatar?.color ?? Color.white };
    }

    public void SetInfo(int avatarId, int borderId, int customIconId = 0)
        => (avatar, border, customIcon) = (AvatarsManager.GetInfo(avatarId), AvatarsManager.GetBorder(borderId),
            AvatarsManager.GetCustomIcon(customIconId));

    /// <summary>Shows somebody who says something. Neighbours look as they do at home.</summary>
    public void SetSpeaker(long userId, int avatarId, int borderId)
    {
        if (FriendsManager.Find(userId) is BotProfile neighbour) SetInfo(neighbour);
        else SetInfo(avatarId, borderId);
    }

    /// <summary>Shows a border as it hangs in a shop, with nobody in it.</summary>
    public void SetEmpty(AvatarBorderInfo border)
    {
        avatar = null;
        this.border = border;
        customIcon = default;
    }

    /// <summary>Shows how somebody looks. Computer players have no picture of their own: one sees that they are wound up.</summary>
    public void SetInfo(FighterLook look)
    {
        if (look.isComputer) (avatar, border, customIcon) = (computer, null, default);
        else SetInfo(look.avatar, look.border, look.sign);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (border is { roundSeconds: > 0 } && !LastDevice.isIdle) round = (round + Frame.UnscaledDeltaTime / border.roundSeconds) % 1;
    }

    /// <summary>Paints only its own place anew for a border that moves.</summary>
    public override void DrawTree(Painter painter)
    {
        var moves = active && border is { roundSeconds: > 0 };
        if (moves) painter.BeginPatch(new(position.x, position.y, size.x, size.y));
        base.DrawTree(painter);
        if (moves) painter.EndPatch();
    }

    protected override void Draw(Painter painter)
    {
        var width = MathF.Min(size.x, size.y);
        var place = new Rect((size.x - width) / 2, (size.y - width) / 2, width, width);
        var face = place.Inset(width * (1 - Face) / 2);
        if (avatar != null)
        {
            painter.Fill(face, avatar.color, face.width / 2);
            painter.PushClip(face, face.width / 2);
            Draw(painter, avatar.iconResource, face);
            painter.PopClip();
        }
        if (border != null) Draw(painter, border.iconResource, place, (int)(round * Moments) / (float)Moments);
        Draw(painter, customIcon, new(place.xMax - width * Sign, place.yMax - width * Sign, width * Sign, width * Sign));
    }

    private static void Draw(Painter painter, PictureId picture, Rect place, float moment = 0)
    {
        if (!picture.isEmpty) painter.Draw(painter.pictures.Get(picture, new(moment: moment)), place, Color.white, Color.white, Look.Normal);
    }
}
