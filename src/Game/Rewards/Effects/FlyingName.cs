using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>The name of a card or hero, which flies beside the icons of cards or souls that the player gets.</summary>
public sealed class FlyingName : Node
{
    /// <summary>The distance from the centre of the icons to the name, and the size of the area that the icons cover.</summary>
    private const float Gap = 34, PicturesSize = 56;

    /// <summary>The padding and height of the dark background, which keeps the name readable.</summary>
    private const float Edge = 10, Height = 34;

    /// <summary>The range and the step size of the search for a free starting position.</summary>
    private const float Reach = 240, Step = 20;

    private readonly Label label;

    private FlyingName(string text)
    {
        label = Add(new Label { text = text, style = Theme.badge, color = Theme.chalk });
        label.position = new(Gap + label.width / 2, 0);
    }

    /// <summary>The area covered by the name and its icons.</summary>
    public Rect ground => new(position.x - PicturesSize / 2, position.y - PicturesSize / 2,
        PicturesSize / 2 + Gap + label.width + Edge, PicturesSize);

    /// <summary>Creates the name for cards and hero souls; null for all other resources.</summary>
    public static FlyingName? Find(ResourceEffectItem item, int amount)
        => item.type is ResourceType.SkillCards or ResourceType.HeroSouls && item.resource.subject is { } subject
            ? new($"{Localization.Get(subject.GetTitle())}{(amount > 1 ? $" {NA.X(amount)}" : "")}") : null;

    /// <summary>
    /// Moves the name to the position near the source where it covers the fewest buttons and other names, and returns this position.
    /// </summary>
    public Vector2 FindStart(Vector2 source)
    {
        Rect[] taken =
        [
            .. from name in WindowSystem.Windows.SelectMany(window => window.FindAllInChildren<FlyingName>()) where name != this select name.ground,
            .. from button in WindowSystem.Current?.FindAllInChildren<ButtonComponent>() ?? [] where button.isActiveInTree select button.placeOnStage,
        ];
        Follow(FindAround(source).MinBy(place =>
        {
            Follow(place);
            return (taken.Count(ground.Overlaps), (position - source).sqrMagnitude);
        }));
        return position;
    }

    /// <summary>Moves the name with the icons, but keeps it on the screen even if the icons fly to a counter at the edge.</summary>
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

    private Vector2 KeepReadable(Vector2 position)
    {
        var edge = PicturesSize / 2;
        return new(MathF.Max(edge, MathF.Min(position.x, WindowSystem.screen.width - Gap - label.width - Theme.gap)),
            MathF.Max(edge, MathF.Min(position.y, WindowSystem.screen.height - edge)));
    }
}
