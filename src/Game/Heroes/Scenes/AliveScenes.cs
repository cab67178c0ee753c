using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gallery;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Heroes.Scenes;

/// <summary>All heroes side by side, to see how they move.</summary>
internal sealed class AliveScenes : Node
{
    private const int Columns = 4;
    private const float Side = 300, Gap = 18;

    private readonly HeroFigure[] figures;

    private AliveScenes()
    {
        DatabaseManager.LoadIfNeeded();
        figures = [.. HeroesManager.GetItems().Select(hero => Add(new HeroFigure { picture = hero.GetIconResource(IconSize.Large) }))];
        for (var i = 0; i < figures.Length; i++)
            figures[i].Arrange(new(Gap + i % Columns * (Side + Gap), 50 + i / Columns * (Side + 40), Side, Side));
    }

    [GalleryScenes]
    public static IEnumerable<(string, Func<Pictures, Node>)> Open() =>
    [
        ("stage/heroes", _ => new AliveScenes()),
        ("stage/heroes/glad", _ => new AliveScenes().With(figure => figure.Rejoice())),
        ("stage/heroes/sad", _ => new AliveScenes().With(figure => figure.Grieve())),
    ];

    protected override void Draw(Painter painter) => painter.Fill(new(0, 0, parent!.size.x, parent.size.y), Color.Parse("#9cc7a0"));

    private AliveScenes With(Action<HeroFigure> feel)
    {
        foreach (var figure in figures) feel(figure);
        return this;
    }
}
