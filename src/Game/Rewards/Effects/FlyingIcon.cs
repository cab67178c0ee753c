using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>One of the pictures in which a resource flies.</summary>
internal struct FlyingIcon
{
    private const float GoldenRatio = 0.618034f;

    private enum Stage : byte { Burst, Pause, Flight, Landed }

    private Stage stage;
    private float timer, speed;
    private Vector2 burst;

    public readonly bool hasLanded => stage == Stage.Landed;

    /// <summary>The size of the picture, which grows as it springs out of its place.</summary>
    public readonly float scale => stage == Stage.Burst ? 0.3f + 0.7f * Ease.OutBack(timer) : 1;

    /// <summary>Makes pictures that fill a round place evenly. Each has a pace of its own.</summary>
    /// <param name="turn">Turns the pattern, so that different things from the same place don't cover each other.</param>
    public static FlyingIcon[] Make(int count, float range, float turn) =>
    [
        .. Enumerable.Range(0, count).Select(i => new FlyingIcon
        {
            speed = 1 + i * GoldenRatio % 1,
            burst = range * MathF.Sqrt((i + 0.5f) / count) * Turn((i + turn) * GoldenRatio * MathF.Tau),
        }),
    ];

    /// <returns>Whether the picture has just arrived.</returns>
    public bool Step(float elapsed, float burstTime, float pauseTime, float flightTime)
    {
        timer += stage switch
        {
            Stage.Burst => elapsed * speed / burstTime,
            Stage.Pause => elapsed / pauseTime,
            Stage.Flight => elapsed / flightTime,
            _ => 0,
        };
        if (timer < 1) return false;
        timer = 0;
        return ++stage == Stage.Landed;
    }

    public readonly Vector2 GetPlace(Vector2 from, Vector2 to)
    {
        if (stage == Stage.Burst) return from + burst * Ease.OutCubic(timer);
        var start = from + burst;
        if (stage == Stage.Pause) return start;
        var way = to - start;
        return start + new Vector2(way.x * Ease.InQuad(timer), way.y * Ease.InCubic(timer));
    }

    private static Vector2 Turn(float angle) => new(MathF.Cos(angle), MathF.Sin(angle));
}

/// <summary>The name of a card or a hero. It flies along with the pictures, since those of different cards look alike.</summary>
internal sealed class FlyingName : Node
{
    /// <summary>The distances between pictures and name, and between the names of several things from one place.</summary>
    private const float Gap = 34, RowHeight = 56;

    /// <summary>The room around the name on its dark ground, which keeps it readable over whatever it flies.</summary>
    private const float Edge = 10, Height = 34;

    private readonly Label label;

    private FlyingName(string text)
    {
        label = Add(new Label { text = text, style = Theme.badge, color = Theme.chalk });
        label.position = new(Gap + label.width / 2, 0);
    }

    /// <summary>Makes the name of a resource; null if its counter says already what it is.</summary>
    public static FlyingName? Find(ResourceEffectItem item, int amount)
        => item.type is ResourceType.SkillCards or ResourceType.HeroSouls && item.resource.subject is { } subject
            ? new($"{Localization.Get(subject.GetTitle())}{(amount > 1 ? $" {NA.X(amount)}" : "")}") : null;

    /// <summary>Finds the place from which a thing with a name starts: names lie in rows, away from the nearest edge of the screen.</summary>
    public Vector2 FindStart(Vector2 source)
    {
        var row = WindowSystem.Windows.Sum(window => window.FindAllDown<FlyingName>().Count(other => other != this));
        Follow(new(source.x, source.y + row * (source.y > WindowSystem.screen.height / 2 ? -RowHeight : RowHeight)));
        return position;
    }

    /// <summary>Flies with the pictures. Their counter can stand at the edge of the screen, where the name has no room any more.</summary>
    public void Follow(Vector2 place) => position = KeepReadable(place);

    protected override void Draw(Painter painter)
    {
        painter.Fill(new(Gap - Edge, -Height / 2, label.width + 2 * Edge, Height), Theme.shade.WithAlpha(0.85f), Height / 2);
        base.Draw(painter);
    }

    private Vector2 KeepReadable(Vector2 place) => new(MathF.Min(place.x, WindowSystem.screen.width - Gap - label.width - Theme.gap), place.y);
}
