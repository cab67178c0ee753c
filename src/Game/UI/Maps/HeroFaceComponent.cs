using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.UI.Maps;

/// <summary>One hero to choose, in their own colour. The chosen one stands out.</summary>
public sealed class HeroFaceComponent : ButtonComponent
{
    private const float ChosenScale = 1.15f;

    public readonly HeroInfo hero;

    public HeroFaceComponent(HeroInfo hero, float size)
    {
        (this.hero, kind, padding) = (hero, ButtonKind.Bare, 0);
        SetIcon(hero.GetIconResource(IconSize.Normal));
        icon.Size(size, size);
    }

    public bool isChosen { get; set; }

    protected override void Draw(Painter painter)
    {
        var width = MathF.Min(size.x, size.y) * (isChosen ? ChosenScale : 1);
        var disc = new Rect((size.x - width) / 2, (size.y - width) / 2, width, width);
        painter.Fill(disc, isChosen ? Theme.accent : hero.skin!.defaultSkin!.color, width / 2);
        painter.Stroke(disc, Theme.outline, 4, width / 2);
        base.Draw(painter);
    }
}
