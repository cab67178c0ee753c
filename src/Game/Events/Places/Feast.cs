using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Events.Places;

/// <summary>What happens at a place, in the units of its picture: all that stands there, and what the wind moves of it.</summary>
internal sealed class Feast : Node
{
    private readonly PictureId picture;
    private readonly WindPart[] parts;

    public Feast(PictureId picture, IReadOnlyList<Mark> marks)
    {
        this.picture = picture;
        var place = marks.First(mark => mark.name == Name);
        area = new(place.from.x, place.from.y, place.to.x - place.from.x, place.to.y - place.from.y);
        parts = [.. marks.Where(IsMoved).Select(mark => new WindPart(picture, mark))];
    }

    public const string Name = "feast";

    /// <summary>The part of the picture that all of it takes.</summary>
    public Rect area { get; }

    public void Blow(float wind, float progress)
    {
        foreach (var part in parts) part.Blow(wind, progress);
    }

    protected override void Draw(Painter painter)
    {
        DrawParts(painter, areBehind: true);
        painter.Draw(painter.pictures.Get(picture, new(part: Name)), area, Color.white, Color.white);
        DrawParts(painter, areBehind: false);
    }

    private void DrawParts(Painter painter, bool areBehind)
    {
        foreach (var part in parts)
            if (part.isBehind == areBehind) part.DrawTree(painter);
    }

    private static bool IsMoved(Mark mark)
        => mark.name is not (Name or LivingPlace.Ground or LivingPlace.Horizon)
        && !Enum.TryParse<GroundStyle.Air>(mark.name, ignoreCase: true, out _);
}
