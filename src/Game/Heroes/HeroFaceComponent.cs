using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Heroes;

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
        if (isChosen) PortraitComponent.DrawDisc(painter, size, Theme.accent, ChosenScale);
        else PortraitComponent.DrawDisc(painter, size, hero.skin!.defaultSkin!.color);
        base.Draw(painter);
    }
}
