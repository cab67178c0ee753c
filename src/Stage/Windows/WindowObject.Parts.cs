namespace Stage.Windows;

// Parts that come while the window is already open.
public abstract partial class WindowObject
{
    /// <summary>Adds a part, which then catches up with the steps of life that its window has already taken.</summary>
    public T AddPart<T>(T part) where T : WindowObject
    {
        Add(part);
        var state = window?.state ?? WindowState.NotInitialized;
        if (state < WindowState.Initialized) return part;
        part.OnInit();
        if (state is WindowState.Showing or WindowState.Shown) part.OnShowBegin();
        if (state == WindowState.Shown) part.OnShowEnd();
        return part;
    }
}
