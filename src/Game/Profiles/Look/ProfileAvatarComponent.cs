using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Profiles;

/// <summary>The picture of a person in its border, with the sign that they have chosen.</summary>
public sealed class ProfileAvatarComponent : WindowComponent
{
    // Parts of its width.
    private const float Face = 0.84f, Sign = 0.36f;

    private static readonly AvatarInfo computer = new() { iconResource = "icon/clockwork", color = Theme.quiet };

    private AvatarInfo? avatar;
    private PictureId border, customIcon;

    public override string? description => $"image {avatar?.iconResource}";

    public void SetInfo(UserProfile profile)
    {
        SetInfo(profile.avatarIndex, profile.avatarBorderIndex, profile.sharedData.customIcon);
        if (profile is BotProfile) customIcon = computer.iconResource;
    }

    public void SetInfo(int avatarId, int borderId, int customIconId = 0)
        => (avatar, border, customIcon) = (AvatarsManager.GetInfo(avatarId), AvatarsManager.GetBorder(borderId)?.iconResource ?? default, AvatarsManager.GetCustomIcon(customIconId));

    /// <summary>Computer players have no picture of their own: one sees that they are wound up.</summary>
    public void SetInfo(FighterLook look)
    {
        if (look.isComputer) (avatar, border, customIcon) = (computer, default, default);
        else SetInfo(look.avatar, look.border, look.sign);
    }

    protected override void Draw(Painter painter)
    {
        var width = MathF.Min(size.x, size.y);
        var place = new Rect((size.x - width) / 2, (size.y - width) / 2, width, width);
        var face = place.Inset(width * (1 - Face) / 2);
        if (avatar != null)
        {
            painter.Fill(face, avatar.color, face.width / 2);
            Draw(painter, avatar.iconResource, face);
        }
        Draw(painter, border, place);
        Draw(painter, customIcon, new(place.xMax - width * Sign, place.yMax - width * Sign, width * Sign, width * Sign));
    }

    private static void Draw(Painter painter, PictureId picture, Rect place)
    {
        if (!picture.isEmpty) painter.Draw(painter.pictures.Get(picture), place, Color.white, Color.white, Look.Normal);
    }
}
