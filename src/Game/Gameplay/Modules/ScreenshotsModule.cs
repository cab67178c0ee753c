using KX;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Modules;

/// <summary>Takes screenshots of the best moments of a match, without the panels over the land.</summary>
public sealed class ScreenshotsModule(GameplayComponent root) : Node
{
    public const int SCREEN_WIDTH = 800, SCREEN_HEIGHT = 450;

    private const int MaxPictures = 3;

    // Seconds between two checks, and the minimum between two screenshots that are kept.
    private const float Interval = 0.5f, Distance = 12;

    /// <summary>The factor by which a new moment has to beat the score of a stored one to replace it.</summary>
    private const float Better = 1.15f;

    /// <summary>The minimum score of a moment that is worth a screenshot.</summary>
    private const float MinThrill = 30;

    private readonly List<ScreenshotMoment> moments = [new()];
    private readonly Player?[] owners = new Player?[root.battle.gameplay.points.Count];
    private float wait = Interval;
    private ScreenshotMoment? due;
    private bool isWarm;

    // The score of this moment, and the position and score of the most important part of it.
    private float thrill, focusThrill;
    private Vector2 focus;

    /// <summary>The best screenshot; null if there is none.</summary>
    public Screenshot? GetScreenshot()
        => moments.MaxBy(moment => moment.thrill) is { thrill: > 0 } best ? new(best.image!.ToPhoto(), best.tick) : null;

    protected override void LateUpdate(float elapsed)
    {
        wait -= elapsed;
        if (wait > 0 || root.battle.status != Battle.Status.Started) return;
        wait = Interval;
        ScoreMoment();
        if (FindMomentToReplace() is not { } place) return;
        place.thrill = thrill;
        place.tick = root.battle.tick;
        due = place;
    }

    /// <summary>Copies a part of the frame if a screenshot is due. At this point the land and everything on it are already drawn.</summary>
    protected override void Draw(Painter painter)
    {
        if (!isWarm) due = moments[0]; // the first copy takes the longest, so it is made right at the beginning
        if (due == null) return;
        due.image ??= new(new(SCREEN_WIDTH, SCREEN_HEIGHT), 1 / painter.zoom);
        var position = root.camera.WorldToScreen(focus) - due.image.size / 2;
        var space = Vector2.Max(root.size - due.image.size, Vector2.zero);
        if (painter.Copy(new(float.Clamp(position.x, 0, space.x), float.Clamp(position.y, 0, space.y), SCREEN_WIDTH, SCREEN_HEIGHT), due.image))
            (due, isWarm) = (null, true);
    }

    protected override void OnDestroyed()
    {
        foreach (var moment in moments) moment.image?.Dispose();
        base.OnDestroyed();
    }

    /// <summary>The slot for a screenshot of this moment; null if the moment isn't worth a screenshot.</summary>
    private ScreenshotMoment? FindMomentToReplace()
    {
        if (thrill < MinThrill) return null;
        var near = moments.Find(moment => root.battle.clock.GetTimeSince(moment.tick) < Distance);
        if (near == null && moments.Count < MaxPictures)
        {
            moments.Add(new());
            return moments[^1];
        }
        near ??= moments.MinBy(moment => moment.thrill)!;
        return thrill > near.thrill * Better ? near : null;
    }

    /// <summary>Calculates the score of this moment from the visible armies, attacked buildings and captures.</summary>
    private void ScoreMoment()
    {
        (thrill, focusThrill) = (0, 0);
        foreach (var group in root.battle.units.groups)
        {
            var (seen, last) = (0, Vector2.zero);
            foreach (var unit in group.units)
                if (IsSeen(unit.position)) (seen, last) = (seen + 1, unit.position);
            if (seen > 0) Notice(last, seen);
        }
        foreach (var point in root.battle.gameplay.points)
        {
            if (!IsSeen(point.position)) continue;
            if (point.fight.values.attackTimer > 0) Notice(point.position, 40);
            if (owners[point.index] is { } owner && owner != point.owner)
                Notice(point.position, root.IsOwn(point.owner) || root.IsOwn(owner) ? 90 : 50);
            owners[point.index] = point.owner;
        }
    }

    private bool IsSeen(Vector2 position) => root.camera.view.Contains(position) && root.perception.IsVisible(position);

    private void Notice(Vector2 position, float thrill)
    {
        this.thrill += thrill;
        if (thrill > focusThrill) (focus, focusThrill) = (position, thrill);
    }

    /// <param name="tick">The tick at which the picture was taken.</param>
    public sealed record Screenshot(Photo photo, long tick);

    private sealed class ScreenshotMoment
    {
        public Target? image { get; set; }

        public long tick { get; set; }

        /// <summary>The score of the moment; 0 while there is no image of it.</summary>
        public float thrill { get => image is { isEmpty: false } ? field : 0; set; }
    }
}
