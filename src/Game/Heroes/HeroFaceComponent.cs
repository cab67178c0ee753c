using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Heroes;

/// <summary>One hero to choose, in their own colour. The chosen one stands out.</summary>
public sealed class HeroFaceComponent : ButtonComponent
{
    private const float ChosenScale = 1.15f, LockSize = 28;

    public readonly HeroInfo hero;

    public HeroFaceComponent(HeroInfo hero, float size)
    {
        (this.hero, kind, padding) = (hero, ButtonKind.Bare, 0);
        SetIcon(hero.GetIconResource(IconSize.Normal));
        icon.Size(size, size);
    }

    public bool isChosen { get; set; }

    /// <summary>They haven't joined the player yet.</summary>
    public bool isMissing
    {
        get;
        set => (field, icon.look, icon.alpha) = (value, value ? Look.Grey : Look.Normal, value ? 0.7f : 1);
    }

    protected override void Draw(Painter painter)
    {
        if (isMissing) PortraitComponent.DrawDisc(painter, size, Theme.disabled);
        else if (isChosen) PortraitComponent.DrawDisc(painter, size, Theme.accent, ChosenScale);
        else PortraitComponent.DrawDisc(painter, size, hero.skin!.defaultSkin!.color);
        base.Draw(painter);
    }

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        if (isMissing) painter.Draw(painter.pictures.Get("icon/lock"), new(size.x - LockSize, size.y - LockSize, LockSize, LockSize), Color.white, Color.white);
    }
}
