using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay.Scene.Effects;
using VL2.Views;
using VL2.Views.Ground;

namespace VL2.Events.Landscapes;

/// <summary>The animated landscape behind the window of an event. Its main scene is placed where the window's panels leave room for it.</summary>
internal sealed class AnimatedLandscape : Node
{
    public const string Ground = "ground", Horizon = "horizon";

    /// <summary>The largest size of the scene, relative to the window.</summary>
    private const float MaxWidth = 0.5f, MaxHeight = 0.6f;

    /// <summary>The least height of the scene, relative to the window. A smaller scene is hidden, because it would be unrecognisable.</summary>
    private const float MinHeight = 0.12f;

    /// <summary>The scene moves to another free area only if that is wider by this factor, or if its current area is covered.</summary>
    private const float MuchLarger = 1.06f;

    /// <summary>
    /// The width of a landscape in which particles have their normal size, and the seconds of their movement that are simulated in advance. This way,
    /// particles fill the air from the start.
    /// </summary>
    private const float LandWidth = 1600, WarmUp = 12;

    private const float MoveTime = 0.35f;

    /// <summary>The y coordinate of the skyline in most pictures.</summary>
    private const float Skyline = 130;

    private readonly Picture land;
    private readonly Rect view;

    /// <summary>The y coordinate at which the scene touches the land; null if the scene stands on its lower edge.</summary>
    private readonly float? horizon;
    private readonly EventCentrepiece eventCentrepiece;
    private readonly WindblownParticles? air;
    private Rect[] known = [];
    private Rect area, start;
    private float way = 1;

    private AnimatedLandscape(Picture land, PictureId picture)
    {
        (this.land, eventCentrepiece) = (land, new(picture, land.marks));
        view = FindArea(Ground)!.Value;
        horizon = FindArea(Horizon)?.y;
        foreach (var mark in land.marks)
            if (Enum.TryParse<GroundStyle.AirParticles>(mark.name, ignoreCase: true, out var kind)) air = new(Ambience.FindSpray(kind));
    }

    /// <summary>Creates the landscape of a picture; null if no scene is marked in the picture.</summary>
    public static AnimatedLandscape? Find(Pictures pictures, PictureId picture)
    {
        var land = pictures.Get(picture, new(part: Ground));
        return land.marks.Any(mark => mark.name == EventCentrepiece.Name) ? new(land, picture) : null;
    }

    /// <summary>Whether the position of the scene is up to date. Set to false when panels have moved.</summary>
    public bool hasRoom { get; set; }

    /// <summary>Adapts the landscape to the size and the panels of the window.</summary>
    public void Fit(Vector2 size, WindowObject page)
    {
        if (hasRoom && size == this.size) return;
        if (size != this.size)
        {
            this.size = size;
            area = default;
            FillAir();
        }
        hasRoom = true;
        var panels = UncoveredWindowArea.FindCoveredAreas(page);
        if (area.width > 0 && panels.SequenceEqual(known)) return;
        known = [.. panels];
        var best = UncoveredWindowArea.Find(rect, panels, eventCentrepiece.area.size, new(size.x * MaxWidth, size.y * MaxHeight));
        if (best.width > area.width * MuchLarger || panels.Exists(panel => panel.Overlaps(area))) GoTo(best);
    }

    /// <summary>Animates the movement of the scene to its new position.</summary>
    public void Move(float elapsed)
    {
        if (way >= 1) return;
        way = MathF.Min(1, way + elapsed / MoveTime);
        PlaceCentrepiece();
    }

    public void Blow(float wind, float progress)
    {
        eventCentrepiece.Blow(wind, progress);
        air?.Blow(wind);
    }

    /// <inheritdoc cref="WindblownParticles.Sink"/>
    public void Sink(float elapsed) => air?.Sink(elapsed);

    protected override void Draw(Painter painter)
    {
        painter.PushClip(rect);
        DrawLand(painter);
        eventCentrepiece.DrawTree(painter);
        if (air != null) DrawAir(painter, air);
        painter.PopClip();
    }

    /// <summary>Draws the particles in the air. Without wind, they are a repaint region, so that a lower frame rate is enough.</summary>
    private void DrawAir(Painter painter, WindblownParticles air)
    {
        if (air.isSinking) painter.BeginRepaintRegion(rect);
        air.DrawTree(painter);
        if (air.isSinking) painter.EndRepaintRegion();
    }

    /// <summary>Moves the scene to another area. Without a previous area, such as after a resize, there is no animation.</summary>
    private void GoTo(Rect next)
    {
        start = area;
        area = next;
        way = start.height > 0 && area.height > 0 ? 0 : 1;
        eventCentrepiece.active = area.height > size.y * MinHeight;
        PlaceCentrepiece();
    }

    private void PlaceCentrepiece()
    {
        var done = 1 - (1 - way) * (1 - way) * (1 - way);
        eventCentrepiece.scale = Vector2.one * (float.Lerp(start.width, area.width, done) / eventCentrepiece.area.width);
        eventCentrepiece.position = Vector2.Lerp(start.position, area.position, done) - eventCentrepiece.area.position * eventCentrepiece.scale;
    }

    private void FillAir()
    {
        if (air == null) return;
        (air.position, air.scale) = (size / 2, Vector2.one * (size.x / LandWidth));
        air.Begin(WarmUp);
    }

    /// <summary>
    /// Draws the land so that it fills the window and the scene stands on it. Unless the picture marks a horizon, a smaller scene stands nearer to
    /// the skyline, so that it looks further away.
    /// </summary>
    private void DrawLand(Painter painter)
    {
        var scale = size.x / view.width;
        var foot = eventCentrepiece.area.yMax;
        var line = horizon ?? float.Lerp(Skyline, foot, MathF.Min(1, eventCentrepiece.scale.y / scale));
        var place = eventCentrepiece.active ? eventCentrepiece.position.y + (horizon ?? foot) * eventCentrepiece.scale.y : size.y / 2;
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
