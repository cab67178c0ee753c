using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>The name of a card or a hero. It flies along with the pictures, since those of different cards look alike.</summary>
public sealed class FlyingName : Node
{
    /// <summary>The distance between the middle of the pictures and the name, and how far the pictures reach around that.</summary>
    private const float Gap = 34, PicturesSize = 56;

    /// <summary>The room around the name on its dark ground, which keeps it readable over whatever it flies.</summary>
    private const float Edge = 10, Height = 34;

    /// <summary>How far names look around for a place to start from, and in which steps.</summary>
    private const float Reach = 240, Step = 20;

    private readonly Label label;

    private FlyingName(string text)
    {
        label = Add(new Label { text = text, style = Theme.badge, color = Theme.chalk });
        label.position = new(Gap + label.width / 2, 0);
    }

    /// <summary>All that the name and its pictures cover.</summary>
    public Rect ground => new(position.x - PicturesSize / 2, position.y - PicturesSize / 2,
        PicturesSize / 2 + Gap + label.width + Edge, PicturesSize);

    /// <summary>Makes the name of a resource; null if its counter says already what it is.</summary>
    public static FlyingName? Find(ResourceEffectItem item, int amount)
        => item.type is ResourceType.SkillCards or ResourceType.HeroSouls && item.resource.subject is { } subject
            ? new($"{Localization.Get(subject.GetTitle())}{(amount > 1 ? $" {NA.X(amount)}" : "")}") : null;

    /// <summary>
    /// Finds the place from which a thing with a name starts. Whoever takes one thing after the other presses the next while the name can still be
    /// read, so it covers no button if there is room beside them, and no other name.
    /// </summary>
    public Vector2 FindStart(Vector2 source)
    {
        Rect[] taken =
        [
            .. from name in WindowSystem.Windows.SelectMany(window => window.FindAllDown<FlyingName>()) where name != this select name.ground,
            .. from button in WindowSystem.Current?.FindAllDown<ButtonComponent>() ?? [] where button.isActiveInTree select button.placeOnStage,
        ];
        Follow(FindAround(source).MinBy(place =>
        {
            Follow(place);
            return (taken.Count(ground.Overlaps), (position - source).sqrMagnitude);
        }));
        return position;
    }

    /// <summary>Flies with the pictures. Their counter can stand at the edge of the screen, where the name has no room any more.</summary>
    public void Follow(Vector2 place) => position = KeepReadable(place);

    protected override void Draw(Painter painter)
    {
        painter.Fill(new(Gap - Edge, -Height / 2, label.width + 2 * Edge, Height), Theme.shade.WithAlpha(0.85f), Height / 2);
        base.Draw(painter);
    }

    private static IEnumerable<Vector2> FindAround(Vector2 source)
        => from x in Enumerable.Range(0, (int)(2 * Reach / Step) + 1)
           from y in Enumerable.Range(0, (int)(2 * Reach / Step) + 1)
           select source + new Vector2(x * Step - Reach, y * Step - Reach);

    private Vector2 KeepReadable(Vector2 place)
    {
        var edge = PicturesSize / 2;
        return new(MathF.Max(edge, MathF.Min(place.x, WindowSystem.screen.width - Gap - label.width - Theme.gap)),
            MathF.Max(edge, MathF.Min(place.y, WindowSystem.screen.height - edge)));
    }
}
