using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views;
using VL2.Views.Ground;

namespace VL2.Matches;

/// <summary>An endlessly moving row of the landscape. It is painted on another thread, and must stay hidden until the painting is done.</summary>
internal sealed class FlightLandscapeRow(FlightLandscape.Row row, SeasonLand land) : Node
{
    /// <summary>The overlap of two repetitions, which prevents gaps between them.</summary>
    public const float Seam = 2;

    /// <summary>
    /// The factor by which the painted row is enlarged when it is drawn. At its painted size it would be aligned to whole pixels and move in jerks.
    /// </summary>
    private const float Growth = 1.1f;

    private const float SailsSpeed = 40;

    private readonly VillagePlan.Thing[] mills = Array.FindAll(row.land.things, thing => thing.picture == LandscapeRowDrawing.mill);

    private LandscapeRowDrawing? drawing;

    /// <summary>The size and the zoom (pixels per unit) for which the row is painted.</summary>
    private (Vector2 size, float zoom) painted;
    private Task painting = Task.CompletedTask;

    /// <summary>The distance moved, as a multiple of the window's height.</summary>
    private float passed;
    private float sailsAngle;

    public bool isPainted => painting.IsCompleted;

    private float round => size.y * FlightLandscape.Length;

    private Vector2 whole => new Vector2(round + Seam, size.y * (row.bottom - row.top)) / Growth;

    /// <summary>Starts painting the row if its size has changed, unless the previous painting is still running.</summary>
    /// <returns>Whether the painting was started by this call.</returns>
    public bool Paint(Painter painter)
    {
        if ((whole, painter.zoom) == painted || !isPainted) return false;
        painted = (whole, painter.zoom);
        drawing ??= new(painter.pictures, land, row);
        if (!Frame.IsRealTime || painter.pictures.Has(drawing, painted.size)) return false;
        Order(painter.pictures, drawing, painted.size);
        return true;
    }

    /// <summary>
    /// Starts painting on another thread. This is a separate method because its closure would otherwise allocate memory in each frame.
    /// </summary>
    private void Order(Pictures pictures, LandscapeRowDrawing drawing, Vector2 size)
        => painting = LandPainter.StartNow(() => pictures.Prepare(drawing, size, Growth, Color.white));

    protected override void Update(float elapsed)
    {
        passed = (passed + row.pace * elapsed) % FlightLandscape.Length;
        sailsAngle = (sailsAngle + SailsSpeed * elapsed) % 360;
    }

    protected override void Draw(Painter painter)
    {
        for (var left = -passed * size.y; left < size.x; left += round)
        {
            painter.Push(Transform2D.From(new(left, size.y * (row.top + FlightLandscape.Descent)), Vector2.one * Growth, 0));
            painter.Draw(drawing!, new(0, 0, painted.size.x, painted.size.y), Color.white);
            painter.Pop();
            foreach (var mill in mills) DrawSails(painter, mill, left);
        }
    }

    /// <param name="left">The x position of the copy of the row to which the mill belongs.</param>
    private void DrawSails(Painter painter, VillagePlan.Thing mill, float left)
    {
        var scale = size.y * LandscapeRowDrawing.FindScale(mill);
        var foot = new Vector2(left, size.y * FlightLandscape.Descent) + size.y * new Vector2(FlightLandscape.Length * mill.x, mill.y);
        painter.Draw([new Quad
        {
            picture = painter.pictures.Get("nature/windmill-sails"),
            position = foot + scale * PlayerVillage.sailsPlace,
            scale = Vector2.one * scale,
            angle = sailsAngle,
            color = land.lightOnThings.WithAlpha(1 - row.land.haze),
            owner = row.roofs,
        }]);
    }
}
