using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Gallery;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Heroes.Scenes;

/// <summary>All heroes side by side, to test their animations.</summary>
internal sealed class HeroAnimationScenes : Node
{
    private const float Width = 1272, Top = 50, Gap = 18;

    private readonly HeroFigure[] figures;

    private HeroAnimationScenes(int columns, Func<HeroInfo, IEnumerable<PictureId>> findPictures)
    {
        figures = [.. HeroesManager.GetItems().SelectMany(findPictures).Select(picture => Add(new HeroFigure { picture = picture }))];
        var step = Width / columns;
        for (var i = 0; i < figures.Length; i++)
            figures[i].Arrange(new(Gap + i % columns * step, Top + i / columns * step, step - Gap, step - Gap));
    }

    [GalleryScenes]
    public static IEnumerable<(string, Func<Pictures, Node>)> Open() =>
    [
        ("stage/heroes", _ => ShowHeroes()),
        ("stage/heroes/glad", _ => ShowHeroes().With(figure => figure.Rejoice())),
        ("stage/heroes/sad", _ => ShowHeroes().With(figure => figure.Grieve())),
        ("stage/looks", _ => ShowLooks()),
        ("stage/looks/glad", _ => ShowLooks().With(figure => figure.Rejoice())),
        ("stage/looks/sad", _ => ShowLooks().With(figure => figure.Grieve())),
    ];

    private static HeroAnimationScenes ShowHeroes() => new(columns: 4, hero => [hero.GetIconResource(IconSize.Large)]);

    /// <summary>Two heroes in each row, with all their looks except the copies of season looks.</summary>
    private static HeroAnimationScenes ShowLooks() => new(columns: 8, hero =>
    [
        hero.skin!.defaultSkin!.GetIconResource(IconSize.Large),
        .. (hero.skin.items ?? []).Where(item => item.substituteFor == 0).Select(item => item.skin!.GetIconResource(IconSize.Large)),
    ]);

    protected override void Draw(Painter painter) => painter.Fill(new(0, 0, parent!.size.x, parent.size.y), Color.Parse("#9cc7a0"));

    private HeroAnimationScenes With(Action<HeroFigure> feel)
    {
        foreach (var figure in figures) feel(figure);
        return this;
    }
}
