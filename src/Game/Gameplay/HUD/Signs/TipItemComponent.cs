using KX;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Scene;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>A small board that stands over the roof of a building for a moment.</summary>
internal class TipItemComponent : HUDItem
{
    private const float Duration = 2.4f, Gap = 6;

    /// <summary>The upper edge of the screen belongs to the players bar.</summary>
    private const float Top = 64;

    private readonly ImageComponent icon = new();
    private readonly TextComponent value = new() { role = TextRole.Number };
    private readonly Point point;
    private float left;

    public TipItemComponent(GameplayComponent root, Point point)
    {
        this.point = point;
        InitHUD(point, root.camera, Vector2.zero);
        Add(content).SetVisible(false);
        (content.layout, content.padding) = (new LineLayout(true, 2, Align.Center), (12, 4, 12, 9));
    }

    protected PanelComponent content { get; } = new();

    /// <summary>On the screen, as long as it is seen.</summary>
    public Rect? board => !content.isVisible ? null
        : new(position.x + content.position.x, position.y + content.position.y, content.size.x, content.size.y);

    /// <summary>So many have left the building for good.</summary>
    public void ShowUnits(Player owner, int count)
    {
        if (icon.parent == null)
        {
            var row = content.Add(new Group { layout = new LineLayout(false, 4) });
            row.Add(value.Align(Align.Center));
            row.Add(icon.Size(32, 32).Align(Align.Center));
        }
        value.SetValue(count, "–{0}");
        (icon.picture, icon.ownerColor) = (owner.GetSoldier().picture, owner.info.GetPalette()!.flagColor);
        Appear();
    }

    /// <summary>At once: it isn't true any more.</summary>
    public void Remove() => content.SetVisible(false);

    protected void Appear()
    {
        var size = content.Measure(Vector2.one * float.PositiveInfinity);
        content.Arrange(new(-size.x / 2, -size.y - Gap, size.x, size.y));
        content.Show(Appearance.Again);
        left = Duration;
    }

    protected override void Update(float elapsed)
    {
        left -= elapsed;
        if (left <= 0) content.SetShown(false);
    }

    protected override void LateUpdate(float elapsed)
    {
        offset = new(0, point.visual.view.top);
        base.LateUpdate(elapsed);
        var height = content.size.y + Gap;
        position = new(position.x, MathF.Max(position.y, Top + height));
        // Between the numbers of another building and its own there may be room.
        if (board is { } place && point.hud.FindOthers(place) + height is { } lower && lower <= point.hud.place.yMin)
            position = new(position.x, lower);
    }
}
