namespace Stage.Windows.Flows;

/// <summary>What a caller gets when its function ends: the window it began with, and the exit it took.</summary>
public sealed class FunctionRoutes<T>(T window, int exit) where T : LayoutWindow
{
    public T window { get; } = window;
    public int exit { get; } = exit;

    public void Hide() => window.Hide();
}
