namespace Stage.Windows;

// Work that lasts as long as an object is in view.
public abstract partial class WindowObject
{
    private List<(Action begin, Action end)>? whileShown;

    /// <summary>
    /// Begins something whenever the object comes into view, at once if it is there, and ends it when its window begins to hide or the
    /// object is destroyed.
    /// </summary>
    public void WhileShown(Action begin, Action end)
    {
        (whileShown ??= []).Add((begin, end));
        if (isShown) begin();
    }

    private void BeginShown() => whileShown?.ForEach(work => work.begin());

    private void EndShown() => whileShown?.ForEach(work => work.end());
}
