namespace Stage.Drawing;

/// <summary>Spreads work that can wait over several frames.</summary>
internal sealed class FrameBudget(Pages pages, int most)
{
    private int frame;
    private int spent;

    /// <summary>Whether this frame has time for one more piece of work. If not, the caller tries again in the next frame.</summary>
    public bool TrySpend()
    {
        if (frame != pages.frame) (frame, spent) = (pages.frame, 0);
        return spent++ < most;
    }
}
