namespace Stage.Windows;

/// <summary>The kit from which layouts are built. All sizes, colours and fonts come from <see cref="Theme"/>.</summary>
public sealed partial class Ui(LayoutWindow window)
{
    public LayoutWindow window { get; } = window;
}
