using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>A piece of gear in as much room as there is, first still in its parcel.</summary>
internal sealed class ParcelComponent(HeroInventoryItemInfo item, PictureId paper) : WindowComponent
{
    private const float LargestCell = 130, ParcelShare = 0.75f;

    public bool isWrapped { get; set; } = true;

    public override string? description => isWrapped ? null : $"gear {item.iconResource}";

    protected override void Draw(Painter painter)
    {
        if (isWrapped)
        {
            var side = MathF.Min(size.x, size.y) * ParcelShare;
            painter.Draw(painter.pictures.Get(paper), new((size.x - side) / 2, (size.y - side) / 2, side, side), Color.white, Color.white);
            return;
        }
        var scheme = item.GetScheme(0);
        var cell = MathF.Min(LargestCell, MathF.Min(size.x / scheme.columns, size.y / scheme.rows));
        GearPictureComponent.Draw(painter, item, 0, (size - new Vector2(scheme.columns, scheme.rows) * cell) / 2, cell);
    }
}
