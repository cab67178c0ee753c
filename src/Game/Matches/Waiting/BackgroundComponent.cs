using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Events.Landscapes;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Managers.Multiplayer;
using VL2.Views.Ground;

namespace VL2.Matches;

/// <summary>The background of the waiting screen: a balloon flight, then the landscape of the match as soon as it is painted.</summary>
internal sealed class BackgroundComponent(Pictures pictures) : WindowComponent
{
    /// <summary>Seconds in which the landscape of the match fades in over the balloon flight.</summary>
    private const float OpeningTime = 0.5f;

    private readonly FlightComponent flight = new();
    private BlurredLandComponent? land;

    /// <summary>Shows the landscape of the match. Called as soon as it is painted.</summary>
    private Action? showLand;
    private Task painting = Task.CompletedTask;

    public override bool isOpaque => alpha == 1;

    /// <inheritdoc cref="FlightComponent.board"/>
    public WindowObject board { set => flight.board = value; }

    /// <param name="map">The map of the match; null while it isn't known.</param>
    public void SetMap(MapHeader? map, Matching.Result? match)
    {
        land?.Destroy();
        land = null;
        showLand = null;
        flight.active = true;
        flight.isOver = map != null;
        if (map == null) return;
        var look = match?.specialParameters ?? new(map);
        painting = Frame.IsRealTime ? LandPreloader.Prepare(pictures, map, look, isAwaited: true) : Task.CompletedTask;
        showLand = () => land = AddPart(new BlurredLandComponent(pictures, map, look) { alpha = 0 });
    }

    public override void OnInit()
    {
        Add(flight);
        base.OnInit();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (land == null && painting.IsCompletedSuccessfully) showLand?.Invoke();
        if (land == null) return;
        land.alpha = float.Min(1, land.alpha + elapsed / OpeningTime);
        flight.active = land.alpha < 1;
    }
}

/// <summary>The landscape of a map, dark and blurred, so that portraits and texts stand out. Some maps have a separate picture for this.</summary>
internal sealed class BlurredLandComponent : WindowComponent
{
    /// <summary>
    /// The resolutions for the blur, relative to the screen's. The picture is scaled down and up again in several steps, which makes it soft. With a
    /// single step, forests would look like coarse noise.
    /// </summary>
    private static readonly float[] focus = [0.18f, 0.09f, 0.045f];

    private readonly Node picture;
    private Target[] steps = [];

    public BlurredLandComponent(Pictures pictures, MapHeader map, BattleStartParameters look)
    {
        var (below, above) = HUDScreen.FindCovered(map);
        picture = Add<Node>(map is { loadBackground: true, customLoadingImagesResource: { Length: > 0 } images }
            ? new EventLand { picture = images[GlobalRandom.Range(0, images.Length)] }
            : new MapPicture(pictures, map, map.defaultMode, look)
            {
                covered = below, coveredAbove = above, signHeight = GameplayHUDComponent.Height,
            });
    }

    protected override void ArrangeParts()
    {
        picture.size = size;
        if (picture is not MapPicture land) return;
        land.relativeZoom = 1;
        land.Fit(size);
        var (seen, all) = (land.view, land.ground.land);
        land.relativeZoom = MathF.Max(1, MathF.Max(seen.width / all.width, seen.height / all.height)); // zooms in until only the landscape is visible
        land.Fit(size);
    }

    /// <summary>Draws the blurred picture. It is painted again only while the component fades in, or when the size has changed.</summary>
    protected override void DrawChildren(Painter painter)
    {
        var whole = FillPixels(painter.zoom * focus[^1]);
        if (steps is not [var first, ..] || first.size != whole)
        {
            DisposeSteps();
            steps = [.. focus.Select(detail => new Target(whole, detail))];
        }
        if (steps[0].isEmpty || alpha < 1) Soften(painter);
        painter.Draw(steps[0], rect, Color.white);
    }

    protected override void OnDestroyed()
    {
        DisposeSteps();
        base.OnDestroyed();
    }

    /// <summary>
    /// Returns a size that fills whole pixels even at the lowest resolution. Partly covered pixels would be a pale line at the window's edge.
    /// </summary>
    private Vector2 FillPixels(float zoom)
    {
        const float justBelow = 0.9999f; // avoids an additional pixel through rounding
        return new Vector2(MathF.Ceiling(size.x * zoom), MathF.Ceiling(size.y * zoom)) * (justBelow / zoom);
    }

    private void Soften(Painter painter)
    {
        var whole = steps[0].size;
        painter.BeginTarget(steps[0]);
        painter.Push(Transform2D.From(Vector2.zero, new(whole.x / size.x, whole.y / size.y), 0));
        base.DrawChildren(painter);
        painter.Pop();
        painter.EndTarget();
        for (var i = 1; i < steps.Length; i++) Copy(steps[i - 1], steps[i]);
        for (var i = steps.Length - 1; i > 0; i--) Copy(steps[i], steps[i - 1]);

        void Copy(Target from, Target to)
        {
            painter.BeginTarget(to);
            painter.Draw(from, new(0, 0, whole.x, whole.y), Color.white);
            painter.EndTarget();
        }
    }

    private void DisposeSteps()
    {
        foreach (var step in steps) step.Dispose();
    }

    protected override void DrawOver(Painter painter) => painter.Fill(rect, Theme.shade);
}
