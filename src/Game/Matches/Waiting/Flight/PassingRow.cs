using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views;
using VL2.Views.Ground;

namespace VL2.Matches;

/// <summary>A row of land that passes for ever. It is painted beside the game, and shouldn't be seen before that is done.</summary>
internal sealed class PassingRow(FlightPlan.Row row, SeasonLand land) : Node
{
    /// <summary>How far a round reaches over the next one, so that no gap can open between them.</summary>
    public const float Seam = 2;

    /// <summary>
    /// How much larger than it was painted the row is shown. What is shown in its own size only stands at whole pixels, so it would move in jerks.
    /// </summary>
    private const float Growth = 1.1f;

    private const float SailsSpeed = 40;

    private readonly VillagePlan.Thing[] mills = Array.FindAll(row.land.things, thing => thing.picture == RowDrawing.mill);

    private RowDrawing? drawing;

    /// <summary>The size for which the row is painted, and how many pixels a unit of it has.</summary>
    private (Vector2 size, float zoom) painted;
    private Task painting = Task.CompletedTask;

    /// <summary>How many heights of the sky have passed.</summary>
    private float passed;
    private float sailsAngle;

    public bool isPainted => painting.IsCompleted;

    private float round => size.y * FlightPlan.Length;

    private Vector2 whole => new Vector2(round + Seam, size.y * (row.bottom - row.top)) / Growth;

    /// <summary>
    /// Begins to paint the row if it has another size than before, and the last one is ready: who pulls at the window's edge wants one in each frame.
    /// </summary>
    /// <returns>Whether somebody has to wait for that.</returns>
    public bool Paint(Painter painter)
    {
        if ((whole, painter.zoom) == painted || !isPainted) return false;
        painted = (whole, painter.zoom);
        drawing ??= new(painter.pictures, land, row);
        if (!Frame.IsLive || painter.pictures.Has(drawing, painted.size)) return false;
        Order(painter.pictures, drawing, painted.size);
        return true;
    }

    /// <summary>Orders the drawing. In the method above this lambda would cost memory in each frame.</summary>
    private void Order(Pictures pictures, RowDrawing drawing, Vector2 size)
        => painting = LandPainter.OrderAtOnce(() => pictures.Prepare(drawing, size, Growth, Color.white));

    protected override void Update(float elapsed)
    {
        passed = (passed + row.pace * elapsed) % FlightPlan.Length;
        sailsAngle = (sailsAngle + SailsSpeed * elapsed) % 360;
    }

    protected override void Draw(Painter painter)
    {
        for (var left = -passed * size.y; left < size.x; left += round)
        {
            painter.Push(Transform2D.From(new(left, size.y * (row.top + FlightPlan.Descent)), Vector2.one * Growth, 0));
            painter.Draw(drawing!, new(0, 0, painted.size.x, painted.size.y), Color.white);
            painter.Pop();
            foreach (var mill in mills) DrawSails(painter, mill, left);
        }
    }

    /// <param name="left">Where the round begins on which the mill stands.</param>
    private void DrawSails(Painter painter, VillagePlan.Thing mill, float left)
    {
        var scale = size.y * RowDrawing.FindScale(mill);
        var foot = new Vector2(left, size.y * FlightPlan.Descent) + size.y * new Vector2(FlightPlan.Length * mill.x, mill.y);
        painter.Draw([new Quad
        {
            picture = painter.pictures.Get("nature/windmill-sails"),
            position = foot + scale * Countryside.sailsPlace,
            scale = Vector2.one * scale,
            angle = sailsAngle,
            color = land.lightOnThings.WithAlpha(1 - row.land.haze),
            owner = row.roofs,
        }]);
    }
}
