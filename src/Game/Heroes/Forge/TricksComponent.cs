using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>
/// A horseshoe for each trick that the smith can learn. One that lets him make better pieces has the colour of their rarity, and those that he
/// knows shine.
/// </summary>
internal sealed class TricksComponent : WindowComponent
{
    private const float Largest = 26, UnknownAlpha = 0.4f;

    private static readonly Color iron = Color.Parse("#d9d2c6");

    private Color[] colors = [];
    private int known;

    public void SetInfo(int known, ForgeTO.ForgeLevelTO[] levels)
    {
        this.known = known;
        colors = [.. levels.Select((level, index) => level.maxRarity > (index > 0 ? levels[index - 1].maxRarity : -1)
            ? GearPictureComponent.GetColor((HeroInventoryItemRarity)level.maxRarity) : iron)];
        InvalidateLayout();
    }

    public override Vector2 Measure(Vector2 available) => new(MathF.Min(available.x, Largest * colors.Length), Largest);

    protected override void Draw(Painter painter)
    {
        var side = MathF.Min(Largest, size.x / int.Max(1, colors.Length));
        var shoe = painter.pictures.Get("smithy/horseshoe");
        for (var i = 0; i < colors.Length; i++)
        {
            var place = new Rect(i * side, (size.y - side) / 2, side, side).Inset(1);
            painter.Draw(shoe, place, Color.white.WithAlpha(i < known ? 1 : UnknownAlpha), colors[i]);
        }
    }
}
