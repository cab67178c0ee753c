namespace Stage.Windows;

// Parts that come while the window is already open.
public abstract partial class WindowObject
{
    /// <summary>
    /// Adds a part. A new one catches up with the steps of life that its window has already taken; one that only moves
    /// to another place has had them.
    /// </summary>
    public T AddPart<T>(T part) where T : WindowObject
    {
        var isNew = part.window == null;
        Add(part);
        var state = window?.state ?? WindowState.NotInitialized;
        if (!isNew || state < WindowState.Initialized) return part;
        part.OnInit();
        if (state is WindowState.Showing or WindowState.Shown) part.OnShowBegin();
        if (state == WindowState.Shown) part.OnShowEnd();
        return part;
    }
}
