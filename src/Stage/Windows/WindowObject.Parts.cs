namespace Stage.Windows;

// Parts that come and go while the window is already open.
public abstract partial class WindowObject
{
    private bool isInitialized;
    private bool isShown;

    /// <summary>Adds a part, which then catches up with the steps of life that this object has already taken.</summary>
    public T AddPart<T>(T part) where T : WindowObject
    {
        Add(part);
        if (isInitialized && !part.isInitialized) part.OnInit();
        if (!isShown || part.isShown) return part;
        part.OnShowBegin();
        if (window?.state == WindowState.Shown) part.OnShowEnd();
        return part;
    }

    /// <summary>Destroys a part after the steps that are left of its life. Its place is free at once.</summary>
    public void RemovePart(WindowObject part)
    {
        if (part.isShown)
        {
            part.OnHideBegin();
            part.OnHideEnd();
        }
        if (part.isInitialized) part.OnDeinit(null);
        part.Detach();
        part.Destroy();
    }
}
