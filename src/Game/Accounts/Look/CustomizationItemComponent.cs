using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Accounts;

/// <summary>A look to choose: the player's own picture with one thing changed, or a sign by itself.</summary>
public sealed class CustomizationItemComponent : ButtonComponent
{
    private const float LightScale = 1.08f, SignScale = 0.6f;

    private readonly ProfileAvatarComponent avatar = new();
    private readonly ImageComponent sign = new();

    public CustomizationItemComponent(float size)
    {
        (kind, padding) = (ButtonKind.Bare, 0);
        Add(avatar.Size(size, size).Align(Align.Center));
        Add(sign.Size(size * SignScale, size * SignScale).Align(Align.Center).Margin(size * (1 - SignScale) / 2));
    }

    public bool isEquipped { get; set; }

    public override string description => $"button \"{(avatar.active ? avatar.description : sign.picture)}\"";

    public void SetAvatar(int avatarId, int borderId)
    {
        avatar.SetInfo(avatarId, borderId);
        (avatar.active, sign.active) = (true, false);
    }

    public void SetSign(PictureId picture)
    {
        sign.picture = picture.isEmpty ? "icon/close" : picture;
        (avatar.active, sign.active) = (false, true);
    }

    protected override void Draw(Painter painter)
    {
        if (isEquipped) PortraitComponent.DrawDisc(painter, size, Stage.Windows.Theme.accent, LightScale);
        else if (sign.active) PortraitComponent.DrawDisc(painter, size, Stage.Windows.Theme.quiet, 0.9f);
        base.Draw(painter);
    }
}
