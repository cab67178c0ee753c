using KX.Content;
using Stage.Windows.Components;
using Stage.Windows.Modules;

namespace Stage.Windows;

/// <summary>
/// Creates the parts of a window, with the colours, fonts and gaps of <see cref="Theme"/>. <see cref="Page"/>, <see cref="Popup"/> and
/// <see cref="Root"/> also add the part to the window.
/// </summary>
public sealed partial class UiBuilder(LayoutWindow window)
{
    public LayoutWindow window { get; } = window;

    /// <summary>A full-screen page with a title.</summary>
    public PageComponent Page(LocalizationKey title, params WindowObject[] parts) => window.Add(new PageComponent(title, Content(parts)));

    /// <summary>A panel in the middle of the screen with its parts in a column.</summary>
    public PopupComponent Popup(float width, params WindowObject[] parts) => window.Add(new PopupComponent(width, Content(parts)));

    /// <summary>Adds a part directly to the window, without a page or popup around it.</summary>
    public T Root<T>(T part) where T : WindowObject => window.Add(part);

    /// <summary>Adds a feature to the window.</summary>
    public T Module<T>(T module) where T : WindowModule => window.Add(module);

    private WindowObject Content(WindowObject[] parts) => parts.Length == 1 ? parts[0] : Column(parts);
}
