using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Events.Landscapes;

/// <summary>
/// The main scene of an event's landscape, with the objects that move in the wind. Coordinates are those of the landscape's picture.
/// </summary>
internal sealed class EventCentrepiece : Node
{
    public const string Name = "feast";

    private readonly PictureId picture;
    private readonly WindPart[] parts;

    public EventCentrepiece(PictureId picture, IReadOnlyList<PictureMark> marks)
    {
        this.picture = picture;
        var place = marks.First(mark => mark.name == Name);
        area = new(place.from.x, place.from.y, place.to.x - place.from.x, place.to.y - place.from.y);
        parts = [.. marks.Where(IsMoved).Select(mark => new WindPart(picture, mark))];
    }

    /// <summary>The area of the whole scene in the picture.</summary>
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

    private static bool IsMoved(PictureMark mark)
        => mark.name is not (Name or AnimatedLandscape.Ground or AnimatedLandscape.Horizon)
        && !Enum.TryParse<GroundStyle.AirParticles>(mark.name, ignoreCase: true, out _);
}

/// <summary>An object that moves in the wind: sails turn, a bell swings, a tree bends.</summary>
internal sealed class WindPart : Node
{
    private const float SailsSpeed = 75;

    private readonly PictureId picture;
    private readonly Swing swing;
    private readonly string part;

    /// <summary>The delay of the swing, as a share of one swing. It keeps objects of the same kind from moving in step.</summary>
    private readonly float delay;

    /// <param name="joint">The height of the fixed point, from 0 at the top of the object to 1 at the bottom.</param>
    /// <param name="angle">The greatest angle of the swing in degrees.</param>
    /// <param name="swings">The number of swings in a gust; 0 for parts that rotate.</param>
    private readonly record struct Swing(float joint, float angle, int swings, bool isBehind = false);

    /// <param name="place">
    /// The name and position of the part in the picture. If there are several of a kind, all but the first have a number, such as "lantern-2".
    /// </param>
    public WindPart(PictureId picture, PictureMark place)
    {
        (this.picture, part) = (picture, place.name);
        var name = place.name.Split('-');
        swing = Find(name[0]);
        delay = name.Length > 1 ? 0.13f * float.Parse(name[1]) : 0;
        (size, pivot) = (place.to - place.from, new(0.5f, swing.joint));
        position = place.from + size * pivot;
    }

    public bool isBehind => swing.isBehind;

    public void Blow(float wind, float progress)
    {
        if (swing.swings == 0) angle += SailsSpeed * wind;
        else
        {
            var strength = MathF.Sin(progress * MathF.PI);
            angle = swing.angle * strength * strength * MathF.Sin((progress * swing.swings - delay) * 2 * MathF.PI);
        }
    }

    protected override void Draw(Painter painter) => painter.Draw(painter.pictures.Get(picture, new(part: part)), rect, Color.white, Color.white);

    private static Swing Find(string name) => name switch
    {
        "sails" => new(0.5f, 0, 0),
        "bell" => new(0, 15, 4),
        "lantern" => new(0, 9, 3),
        "floating" => new(0, 6, 2, isBehind: true),
        "hanging" => new(0, 4, 3),
        "standing" => new(1, 2, 3, isBehind: true),
        "underfoot" => new(0, 0, 1, isBehind: true), // objects on the ground don't move
        "rocking" => new(1, 7, 5),
        "kite" => new(1, 6, 2),
        "flame" => new(1, 4, 7),
        "steam" => new(1, 8, 2),
        _ => throw new ArgumentException($"No wind moves a part \"{name}\""),
    };
}
