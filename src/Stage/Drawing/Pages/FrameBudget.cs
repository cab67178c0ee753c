namespace Stage.Drawing;

/// <summary>Limits the amount of work in each frame. Further work waits for the next frames.</summary>
internal sealed class FrameBudget(Pages pages, int most)
{
    private int frame;
    private int spent;

    /// <summary>Counts one more piece of work in this frame. Returns false if the maximum is already reached, so that the work has to wait.</summary>
    public bool TrySpend()
    {
        if (frame != pages.frame) (frame, spent) = (pages.frame, 0);
        return spent++ < most;
    }
}
