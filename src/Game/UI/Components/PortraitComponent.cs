using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Gameplay;
using VL2.Views;

namespace VL2.UI.Components;

/// <summary>A hero's portrait in front of a disc. The disc has the colour of the hero's side, or the hero's own colour if there is no side.</summary>
public sealed class PortraitComponent : ImageComponent
{
    private SkinHeroInfo? hero;
    private Func<PlayerColorPalette?>? colors;

    public void SetHero(SkinHeroInfo hero) => SetHero(hero, (Func<PlayerColorPalette?>?)null);

    public void SetHero(SkinHeroInfo hero, PlayerInfo side) => SetHero(hero, side.GetPalette);

    /// <param name="colors">
    /// Returns the colours of the hero's side. Called for each frame, because the player can change them in the settings.
    /// </param>
    public void SetHero(SkinHeroInfo hero, Func<PlayerColorPalette?>? colors)
    {
        picture = hero.GetIconResource(IconSize.Normal);
        (this.hero, this.colors) = (hero, colors);
    }

    /// <summary>Shows something other than a hero, without a disc.</summary>
    public void SetThing(PictureId thing) => (picture, hero) = (thing, null);

    protected override void Draw(Painter painter)
    {
        if (hero != null) DrawDisc(painter, size, colors?.Invoke()!.uiColor ?? hero.color);
        base.Draw(painter);
    }

    /// <summary>Draws a disc in the centre of a component.</summary>
    public static void DrawDisc(Painter painter, Vector2 size, Color color, float scale = 1)
    {
        var width = MathF.Min(size.x, size.y) * scale;
        var disc = new Rect((size.x - width) / 2, (size.y - width) / 2, width, width);
        painter.Fill(disc, color, width / 2);
        painter.Stroke(disc, Theme.outline, 4, width / 2);
    }
}
