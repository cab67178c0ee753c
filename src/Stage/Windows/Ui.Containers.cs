using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Windows;

// Parts that hold and place others.
public sealed partial class Ui
{
    /// <summary>From left to right.</summary>
    public Group Row(params WindowObject[] parts) => Group(LineLayout.Row(Theme.gap), parts);

    /// <summary>From top to bottom.</summary>
    public Group Column(params WindowObject[] parts) => Group(LineLayout.Column(Theme.gap), parts);

    /// <summary>A row whose parts stay together in the middle.</summary>
    public Group Centered(params WindowObject[] parts) => Group(LineLayout.Row(Theme.gap, Align.Center), parts);

    /// <summary>Over each other, the last on top.</summary>
    public Group Stack(params WindowObject[] parts) => Group(StackLayout.instance, parts);

    /// <summary>As many columns as fit when each is at least this wide.</summary>
    public Group Grid(float cellWidth, params WindowObject[] parts) => Group(new GridLayout(cellWidth, Theme.gap), parts);

    /// <summary>
    /// Parts side by side over the whole height, or below each other where they would be narrower than this: the way to make a page that fits every
    /// window and interface scale.
    /// </summary>
    public Group Columns(float narrowest, params WindowObject[] parts)
        => Group(new GridLayout(narrowest, Theme.gap, parts.Length), parts);

    /// <summary>Pushes apart what stands beside it in a row or column.</summary>
    public Group Spacer() => Group(StackLayout.instance).Grow();

    /// <summary>A sheet of parchment, its parts below each other.</summary>
    public PanelComponent Panel(params WindowObject[] parts) => Panel(PanelKind.Parchment, parts);

    public PanelComponent Panel(PanelKind kind, params WindowObject[] parts)
        => Fill(new PanelComponent(kind) { layout = LineLayout.Column(Theme.gap), padding = Theme.gap + 4 }, parts);

    /// <summary>Buttons beside each other are written in one size.</summary>
    private static Group Group(ILayout layout, params WindowObject[] parts)
    {
        if (parts.Length > 1 && parts.All(part => part is ButtonComponent)) AlikeTexts.Join(parts);
        return Fill(new Group { layout = layout }, parts);
    }

    private static T Fill<T>(T container, WindowObject[] parts) where T : WindowObject
    {
        foreach (var part in parts) container.Add(part);
        return container;
    }
}
