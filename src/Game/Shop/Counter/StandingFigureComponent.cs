using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using VL2.Views;

namespace VL2.Shop;

/// <summary>Somebody on a counter, who moves and is as large as the goods beside them.</summary>
internal sealed class StandingFigureComponent : WindowComponent
{
    private const float Least = 80;

    private readonly HeroFigure figure = new();

    public StandingFigureComponent() => Add(figure);

    public PictureId picture
    {
        get => figure.picture;
        set => figure.picture = value;
    }

    public void Greet() => figure.Greet();

    public override Vector2 Measure(Vector2 available) => new(Least, Least);

    /// <summary>Only its picture tells how much of that is painted, and pictures are known to whoever draws.</summary>
    protected override void ArrangeParts() { }

    protected override void Draw(Painter painter)
    {
        var place = painter.DrawShadow(painter.pictures.Get(picture), size);
        if (figure.position != place.position || figure.size != place.size) figure.Arrange(place);
    }
}
