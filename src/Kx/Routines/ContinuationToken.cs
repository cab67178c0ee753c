using KX.Engine;

namespace KX;

/// <summary>
/// Keeps a routine waiting while work is outstanding. Each piece of work acquires the token
/// and releases it when done; the routine yields it.
/// </summary>
public sealed class ContinuationToken : WaitObject
{
    private int counter;

    public override bool keepWaiting => counter > 0;

    public ContinuationToken Acquire()
    {
        counter++;
        return this;
    }

    public void Release() => counter--;

    /// <summary>What to yield.</summary>
    public ContinuationToken Await() => this;
}
