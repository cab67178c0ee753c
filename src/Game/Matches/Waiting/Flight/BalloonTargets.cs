/*
 * Adds toy balloons at the right edge at a steady interval and lets them drift left, while Throw
 * adds apples that fly in an arc. Each update moves both lists first and then tests the apples
 * against the balloons, so hits are judged by the new positions. A hit removes both objects,
 * bursts shreds in the balloon's color and shows the raised count there. Positions are relative to
 * this node, whose size must be set from outside, because it decides where balloons start and
 * objects vanish.
 */
using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using Stage.Sounds;

namespace VL2.Matches;

/// <summary>Flying balloons, and the apples thrown at them. Each hit shows the number of hits so far.</summary>
internal sealed class BalloonTargets : Node
{
    private const float TimeBetween = 0.9f, Reach = 42, CountTime = 1.1f, Gravity = 420, Beyond = 80;

    private static readonly Color[] colors = [.. new[] { "#d8503a", "#4083f3", "#f2b92e", "#6fae3c", "#a05ad0" }.Select(text => Color.Parse(text))];

    private static readonly Spray shreds = new("effect/confetti")
    {
        maximum = 60, life = (0.4f, 0.9f), speed = (80, 330), direction = (0, 360), scale = (0.5f, 0.9f), angle = (0, 360), spin = (-500, 500),
        gravity = new(0, 500), drag = 1.5f, colorOverLife = new(new(0, Color.white), new(0.7f, Color.white), new(1, Color.clear)),
    };

    private readonly List<FlyingObject> balloons = [], apples = [];
    /// <summary>
    /// One emitter per entry of colors, in the same order, because a balloon's color number indexes
    /// both.
    /// </summary>
    private readonly Emitter[] bursts;
    private readonly Label count;
    private float untilNext;
    private int hits;

    public BalloonTargets()
    {
        bursts = [.. colors.Select(color => Add(new Emitter(shreds) { startColor = color }))];
        count = Add(new Label { style = Stage.Windows.Theme.title, alpha = 0 });
    }

    public void Throw(Vector2 from)
    {
        // Negative y is upward: an apple starting at -200 rises for about 0.48 s (200 / 420)
        // before it falls.
        apples.Add(new(from + new Vector2(50, -10), new(GlobalRandom.Range(780, 900), GlobalRandom.Range(-230, -170)), 0));
        Sound.Play("flight/throw");
    }

    protected override void Update(float elapsed)
    {
        untilNext -= elapsed;
        if (untilNext <= 0) AddBalloon();
        Move(balloons, 0, elapsed);
        Move(apples, Gravity, elapsed);
        for (var i = apples.Count - 1; i >= 0; i--)
            if (Hits(apples[i])) apples.RemoveAt(i);
        count.alpha = float.Max(0, count.alpha - elapsed / CountTime);
        count.position -= new Vector2(0, 40 * elapsed);
    }

    protected override void Draw(Painter painter)
    {
        foreach (var balloon in balloons) Draw(painter, "flight/toy", balloon, 0);
        foreach (var apple in apples) Draw(painter, "flight/apple", apple, apple.place.x / 3);
    }

    private void AddBalloon()
    {
        // Setting the full time, not adding it, means a long frame brings one balloon, not
        // several.
        untilNext = TimeBetween;
        var speed = new Vector2(GlobalRandom.Range(-150, -80), GlobalRandom.Range(-40, -12));
        balloons.Add(new(new(size.x + Beyond, GlobalRandom.Range(0.15f, 0.85f) * size.y), speed, GlobalRandom.Range(0, colors.Length)));
    }

    private bool Hits(FlyingObject apple)
    {
        for (var i = 0; i < balloons.Count; i++)
        {
            if (Vector2.Distance(balloons[i].place, apple.place) > Reach) continue;
            Pop(balloons[i]);
            balloons.RemoveAt(i);
            // Returning at once lets an apple pop one balloon at most, and ends the loop before
            // the removal can shift its index.
            return true;
        }
        return false;
    }

    private void Pop(FlyingObject balloon)
    {
        bursts[balloon.color].Emit(12, balloon.place);
        count.text = $"{++hits}";
        count.alpha = 1;
        count.position = balloon.place;
        Sound.Play("flight/pop");
    }

    private void Move(List<FlyingObject> things, float gravity, float elapsed)
    {
        // Going backwards keeps the remaining indices valid after a removal.
        for (var i = things.Count - 1; i >= 0; i--)
        {
            var speed = things[i].speed + new Vector2(0, gravity * elapsed);
            var position = things[i].place + speed * elapsed;
            things[i] = things[i] with { place = position, speed = speed };
            // The right limit is twice Beyond, so new balloons, which start at size.x + 80, lie
            // within it. The top has no limit, since apples fall back and balloons leave on the
            // left.
            if (position.x < -Beyond || position.x > size.x + 2 * Beyond || position.y > size.y + Beyond) things.RemoveAt(i);
        }
    }

    private static void Draw(Painter painter, string name, FlyingObject flyingObject, float angle)
    {
        painter.Draw([new Quad
        {
            picture = painter.pictures.Get(name),
            position = flyingObject.place,
            scale = Vector2.one,
            angle = angle,
            color = Color.white,
            owner = colors[flyingObject.color],
        }]);
    }

    private readonly record struct FlyingObject(Vector2 place, Vector2 speed, int color);
}
