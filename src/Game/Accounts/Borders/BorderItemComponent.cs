using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Accounts;

/// <summary>A button that shows a border without a portrait, and its price if it is for sale.</summary>
internal sealed class BorderItemComponent : ButtonComponent
{
    public const float Size = 132;

    private const float LightWidth = 5, SignSize = 40;

    private readonly Group place;
    private readonly ProfileAvatarComponent portrait = new();
    private readonly ImageComponent check = new() { picture = "icon/check" };
    private readonly CostComponent price = new();
    private bool isSelected;

    public BorderItemComponent()
    {
        kind = ButtonKind.Bare;
        layout = LineLayout.Column(4);
        padding = 0;
        place = Add(new Group().Size(Size, Size).Align(Align.Center));
        place.Add(portrait);
        place.Add(check.Size(SignSize, SignSize).Align(Align.End, Align.End));
        Add(price.Align(Align.Center));
    }

    public override string description => $"button \"{portrait.description}\"";

    /// <param name="isWorn">Whether the player currently uses the border.</param>
    public void SetInfo(AvatarBorderInfo border, CostTO[] price, bool isWorn, bool isSelected)
    {
        portrait.SetEmpty(border);
        this.price.SetInfo(price);
        check.active = isWorn;
        this.isSelected = isSelected;
    }

    protected override void Draw(Painter painter)
    {
        if (isSelected)
        {
            var ring = new Rect(place.position.x, place.position.y, Size, Size).Inset(-LightWidth);
            painter.Fill(ring, Theme.parchment.WithAlpha(0.6f), ring.width / 2);
            painter.Stroke(ring, Theme.accent, LightWidth, ring.width / 2);
        }
        base.Draw(painter);
    }
}
