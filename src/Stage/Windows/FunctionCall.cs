namespace Stage.Windows;

/// <summary>Tells the caller of a function window how the function ended.</summary>
internal sealed class FunctionCall(Action<int> onEnd)
{
    private bool hasEnded;

    /// <summary>Reports the exit index: once, or again and again while it is reusable.</summary>
    public void End(int exit, bool reusable)
    {
        if (hasEnded) return;
        hasEnded = !reusable;
        onEnd(exit);
    }
}

/// <summary>What a caller gets when its function ends: the window it began with, and the exit it took.</summary>
public sealed class FunctionRoutes<T>(T window, int exit) where T : LayoutWindow
{
    public T window { get; } = window;
    public int exit { get; } = exit;

    public void Hide() => window.Hide();
}
