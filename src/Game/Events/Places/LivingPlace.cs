using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay.Scene.Effects;
using VL2.Views;
using VL2.Views.Ground;

namespace VL2.Events.Places;

/// <summary>
/// A place that fills a window. What happens there stands where the boards of the window leave the most room, as large as it can be there, and a
/// breeze moves some of it and what is in the air.
/// </summary>
internal sealed class LivingPlace : Node
{
    public const string Ground = "ground", Horizon = "horizon";

    /// <summary>The largest parts of the window that the feast takes, however much room there is.</summary>
    private const float MostWidth = 0.5f, MostHeight = 0.6f;

    /// <summary>The least part of the window's height for which the feast is shown. Lower, nobody would know what it is.</summary>
    private const float LeastHeight = 0.12f;

    /// <summary>How many times larger another place must be before the feast moves there, unless something has come to lie over it.</summary>
    private const float MuchLarger = 1.06f;

    /// <summary>The width of land that is seen at once, and the seconds after which there is as much in its air as there will ever be.</summary>
    private const float LandWidth = 1600, WarmUp = 12;

    private const float MoveTime = 0.35f;

    /// <summary>The height at which the hills of most pictures end.</summary>
    private const float Skyline = 130;

    private readonly Picture land;
    private readonly Rect view;

    /// <summary>Where land and feast meet in the picture, if that is always the same line, such as the edge of a floor.</summary>
    private readonly float? horizon;
    private readonly Feast feast;
    private readonly Carried? air;
    private Rect[] known = [];
    private Rect room, start;
    private float way = 1;

    private LivingPlace(Picture land, PictureId picture)
    {
        (this.land, feast) = (land, new(picture, land.marks));
        view = FindArea(Ground)!.Value;
        horizon = FindArea(Horizon)?.y;
        foreach (var mark in land.marks)
            if (Enum.TryParse<GroundStyle.Air>(mark.name, ignoreCase: true, out var kind)) air = new(Ambience.FindSpray(kind));
    }

    /// <summary>The place in a picture; null for a picture that is only a picture, such as the photo of a server's owner.</summary>
    public static LivingPlace? Find(Pictures pictures, PictureId picture)
    {
        var land = pictures.Get(picture, new(part: Ground));
        return land.marks.Any(mark => mark.name == Feast.Name) ? new(land, picture) : null;
    }

    /// <summary>Whether the feast has its place. It looks for another one when boards have moved.</summary>
    public bool hasRoom { get; set; }

    /// <summary>Fills a window of this size, and looks for room between the boards of its page if anything has changed there.</summary>
    public void Fit(Vector2 size, WindowObject page)
    {
        if (hasRoom && size == this.size) return;
        if (size != this.size)
        {
            this.size = size;
            room = default;
            FillAir();
        }
        hasRoom = true;
        var boards = FreeRoom.FindBoards(page);
        if (room.width > 0 && boards.SequenceEqual(known)) return;
        known = [.. boards];
        var best = FreeRoom.Find(rect, boards, feast.area.size, new(size.x * MostWidth, size.y * MostHeight));
        if (best.width > room.width * MuchLarger || boards.Exists(board => board.Overlaps(room))) GoTo(best);
    }

    /// <summary>Moves the feast on to its new place, as from one page to the next.</summary>
    public void Move(float elapsed)
    {
        if (way >= 1) return;
        way = MathF.Min(1, way + elapsed / MoveTime);
        Stand();
    }

    public void Blow(float wind, float progress)
    {
        feast.Blow(wind, progress);
        air?.Blow(wind);
    }

    /// <inheritdoc cref="Carried.Sink"/>
    public void Sink(float elapsed) => air?.Sink(elapsed);

    protected override void Draw(Painter painter)
    {
        painter.PushClip(rect);
        DrawLand(painter);
        feast.DrawTree(painter);
        if (air != null) DrawAir(painter, air);
        painter.PopClip();
    }

    /// <summary>Draws what is in the air. While it only sinks, it is a patch on a screen that rests, so that frames come less often.</summary>
    private void DrawAir(Painter painter, Carried air)
    {
        if (air.isSinking) painter.BeginPatch(rect);
        air.DrawTree(painter);
        if (air.isSinking) painter.EndPatch();
    }

    /// <summary>Lets the feast move to another room. Where it had none before, or has none now, there is no way between them.</summary>
    private void GoTo(Rect next)
    {
        start = room;
        room = next;
        way = start.height > 0 && room.height > 0 ? 0 : 1;
        feast.active = room.height > size.y * LeastHeight;
        Stand();
    }

    private void Stand()
    {
        var done = 1 - (1 - way) * (1 - way) * (1 - way);
        feast.scale = Vector2.one * (float.Lerp(start.width, room.width, done) / feast.area.width);
        feast.position = Vector2.Lerp(start.position, room.position, done) - feast.area.position * feast.scale;
    }

    private void FillAir()
    {
        if (air == null) return;
        (air.position, air.scale) = (size / 2, Vector2.one * (size.x / LandWidth));
        air.Begin(WarmUp);
    }

    /// <summary>Draws the land so that it fits the feast: on open land that is as far away as it is small, and so much nearer to the sky.</summary>
    private void DrawLand(Painter painter)
    {
        var scale = size.x / view.width;
        var foot = feast.area.yMax;
        var line = horizon ?? float.Lerp(Skyline, foot, MathF.Min(1, feast.scale.y / scale));
        var place = feast.active ? feast.position.y + (horizon ?? foot) * feast.scale.y : size.y / 2;
        scale = MathF.Max(scale, MathF.Max(place / (line - view.yMin), (size.y - place) / (view.yMax - line)));
        painter.Draw(land, new(size.x - view.width * scale, place - (line - view.yMin) * scale, view.width * scale, view.height * scale),
            Color.white, Color.white);
    }

    private Rect? FindArea(string name)
    {
        foreach (var (other, from, to) in land.marks)
            if (other == name) return new(from.x, from.y, to.x - from.x, to.y - from.y);
        return null;
    }
}
