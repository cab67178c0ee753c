using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>A look to choose. If the player doesn't own the look, it has a lock or is covered by the missing puzzle pieces.</summary>
internal sealed class SkinItemComponent : ButtonComponent
{
    private const float SignSize = 34, CountHeight = 24, HookSize = 34, HookRise = 17;

    private readonly ImageComponent picture = new(), sign = new();
    private readonly SkinsPartsComponent parts = new(pictureSize - CountHeight);
    private readonly TextComponent title = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };

    public SkinItemComponent()
    {
        kind = ButtonKind.Card;
        layout = LineLayout.Column(4);
        padding = (8, 14, 8, 16);
        var place = Add(new Group().Height(pictureSize));
        place.Add(picture);
        place.Add(parts);
        place.Add(sign.Size(SignSize, SignSize).Align(Align.End, Align.Start));
        Add(title);
    }

    public override string description => $"button \"{title.text}\"";

    public ProfileSkin? skin { get; private set; }

    private static float pictureSize => WindowSystem.isScreenLow ? 82 : 118;

    /// <param name="isShown">Whether the page shows a large picture of the look.</param>
    /// <param name="isPicked">Whether the hero will wear the look when the player leaves the page.</param>
    public void SetInfo(ProfileSkin skin, bool isShown, bool isPicked)
    {
        this.skin = skin;
        var isPuzzle = !skin.isOwned && skin.parts > 0;
        picture.active = !isPuzzle;
        parts.active = isPuzzle;
        picture.picture = skin.info.GetIconResource(IconSize.Normal);
        picture.ownerColor = skin.hero.skin!.color;
        if (isPuzzle) parts.SetInfo(picture.picture, picture.ownerColor, skin.parts);
        sign.picture = isPicked ? "icon/check" : skin.isOwned || isPuzzle ? default : "icon/lock";
        title.SetText(skin.info.GetTitle());
        SetColor(isShown ? Theme.accent : null);
    }

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        LookRarityComponent.DrawFrame(painter, size, skin?.info);
        painter.Draw(painter.pictures.Get("wardrobe/hook"), new((size.x - HookSize) / 2, -HookRise, HookSize, HookSize), Color.white, Color.white);
    }
}
