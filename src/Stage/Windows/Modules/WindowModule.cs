namespace Stage.Windows.Modules;

/// <summary>
/// An ability that any window can be given: it goes through the life of its window like a part of the layout.
/// Found by its class with <see cref="LayoutWindow.GetModule"/>.
/// </summary>
public abstract class WindowModule : WindowComponent
{
    public bool enabled { get; set; } = true;
}
