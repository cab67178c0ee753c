namespace Stage.Windows.Flows;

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
