using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Windows;

// Containers.
public sealed partial class UiBuilder
{
    public Group Row(params WindowObject[] parts) => Group(LineLayout.Row(Theme.gap), parts);

    public Group Column(params WindowObject[] parts) => Group(LineLayout.Column(Theme.gap), parts);

    /// <summary>A row whose parts are centred together.</summary>
    public Group Centered(params WindowObject[] parts) => Group(LineLayout.Row(Theme.gap, Align.Center), parts);

    /// <summary>Parts on top of each other, the last one topmost.</summary>
    public Group Stack(params WindowObject[] parts) => Group(StackLayout.instance, parts);

    /// <summary>A grid with as many columns as fit at this minimum width.</summary>
    public Group Grid(float cellWidth, params WindowObject[] parts) => Group(new GridLayout(cellWidth, Theme.gap), parts);

    /// <summary>
    /// Parts side by side. They are spread over several rows if they would otherwise be narrower than <paramref name="narrowest"/>.
    /// </summary>
    public Group Columns(float narrowest, params WindowObject[] parts)
        => Group(new GridLayout(narrowest, Theme.gap, parts.Length), parts);

    /// <summary>Takes the free space in a row or column, which pushes its neighbours apart.</summary>
    public Group Spacer() => Group(StackLayout.instance).Grow();

    /// <summary>A sheet of parchment with its parts in a column.</summary>
    public PanelComponent Panel(params WindowObject[] parts) => Panel(PanelKind.Parchment, parts);

    public PanelComponent Panel(PanelKind kind, params WindowObject[] parts)
        => Fill(new PanelComponent(kind) { layout = LineLayout.Column(Theme.gap), padding = Theme.gap + 4 }, parts);

    /// <summary>If all parts are buttons, they share a font size.</summary>
    private static Group Group(ILayout layout, params WindowObject[] parts)
    {
        if (parts.Length > 1 && parts.All(part => part is ButtonComponent)) SharedFontSize.Join(parts);
        return Fill(new Group { layout = layout }, parts);
    }

    private static T Fill<T>(T container, WindowObject[] parts) where T : WindowObject
    {
        foreach (var part in parts) container.Add(part);
        return container;
    }
}
