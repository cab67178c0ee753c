using KX;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>The name of a card or a hero that flies along with its pictures, since those of several look alike.</summary>
internal sealed class FlyingName : Node
{
    /// <summary>Between the pictures and the name, and between the names of several things that come from one place.</summary>
    private const float Gap = 34, RowHeight = 56;

    private readonly Label label;

    private FlyingName(string text)
    {
        label = Add(new Label { text = text, style = Theme.badge, color = Theme.chalk });
        label.position = new(Gap + label.width / 2, 0);
    }

    /// <summary>None for what a counter names.</summary>
    public static FlyingName? Find(ResourceEffectItem item, int amount)
        => item.type is ResourceType.SkillCards or ResourceType.HeroSouls && item.resource.subject is { } subject
            ? new($"{Localization.Get(subject.GetTitle())}{(amount > 1 ? $" {NA.X(amount)}" : "")}") : null;

    /// <summary>Things with names lie in rows, away from the nearest edge of the screen, and have room for their names.</summary>
    public Vector2 FindStart(Vector2 source)
    {
        var row = WindowSystem.Windows.Sum(window => window.FindAllDown<FlyingName>().Count(other => other != this));
        return KeepReadable(new(source.x, source.y + row * (source.y > WindowSystem.screen.height / 2 ? -RowHeight : RowHeight)));
    }

    /// <summary>Flies with the pictures. Their counter can stand at the edge of the screen, where the name has no room any more.</summary>
    public void Follow(Vector2 place) => position = KeepReadable(place);

    private Vector2 KeepReadable(Vector2 place) => new(MathF.Min(place.x, WindowSystem.screen.width - Gap - label.width - Theme.gap), place.y);
}
