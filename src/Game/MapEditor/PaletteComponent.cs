using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.MapEditor.Terrain;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor;

/// <summary>What can be put on a land and drawn there, and a line that says how.</summary>
internal sealed class PaletteComponent : WindowComponent
{
    private static readonly (PointType type, PictureId picture)[] buildings =
    [
        (PointType.House, "building/valefolk/house-1"), (PointType.Tower, "building/valefolk/tower-1"), (PointType.Smithy, "building/valefolk/forge-1"),
    ];

    private static readonly (LandKind kind, PictureId picture, Color color)[] lands =
    [
        (LandKind.Water, "nature/lilies", Color.Parse("#4aa8d8")), (LandKind.Wood, "nature/tree", Color.Parse("#3f7a35")),
        (LandKind.Hill, "nature/rock", Color.Parse("#b59a6a")),
    ];

    private readonly TextComponent hint = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly List<ButtonComponent> buttons = [];
    private ButtonComponent? held;

    public PaletteComponent()
    {
        layout = new LineLayout(true, Theme.smallGap);
        var board = Add(new PanelComponent(PanelKind.Wood) { layout = new LineLayout(true, 4), padding = (16, 10, 16, 18) });
        board.Add(hint);
        var row = board.Add(new Group { layout = new LineLayout(false, Theme.smallGap) });
        foreach (var (type, picture) in buildings) row.Add(Make($"Editor|{type}", picture, () => Chosen?.Invoke(type, null, default)));
        foreach (var (kind, picture, color) in lands) row.Add(Make($"Editor|{kind}", picture, () => Chosen?.Invoke(default, kind, color)));
        AlikeTexts.Join(row, []);
    }

    /// <summary>The player wants to put this building, or to draw this in its colour.</summary>
    public event Action<PointType, LandKind?, Color>? Chosen;

    /// <summary>The player has let go what they had taken.</summary>
    public event Action? LetGo;

    public void Tell(LocalizationKey key) => hint.SetText(key);

    /// <summary>Nothing is in hand any more.</summary>
    public void Clear()
    {
        held?.kind = ButtonKind.Quiet;
        held = null;
    }

    private ButtonComponent Make(LocalizationKey name, PictureId picture, Action choose)
    {
        var button = new ButtonComponent { kind = ButtonKind.Quiet };
        button.SetText(name);
        button.SetIcon(picture);
        button.label.role = TextRole.Badge;
        button.SetCallback(() =>
        {
            var wasHeld = held == button;
            Clear();
            if (wasHeld)
            {
                LetGo?.Invoke();
                return;
            }
            (held = button).kind = ButtonKind.Next;
            choose();
        });
        buttons.Add(button);
        return button;
    }
}
