using System.Collections;
using Assets.Tools.Utils;

namespace Tools;

/// <summary>Walks through a routine and those it yields, one step at a time. Each runs to its end before the outer one goes on.</summary>
public sealed class CoroutineIterator : IPoolable
{
    private readonly Stack<IEnumerator> _enumeratorStack = new();
    private IEnumerator? _activeEnumerator;

    public bool IsDone { get; private set; }

    public void Initialize(IEnumerator enumerator)
    {
        Release();
        _activeEnumerator = enumerator;
    }

    /// <summary>False when all have ended.</summary>
    public bool MoveNext()
    {
        _activeEnumerator = MakeStep(_activeEnumerator);
        IsDone = _activeEnumerator == null;
        return !IsDone;
    }

    public void Release()
    {
        IsDone = false;
        _enumeratorStack.Clear();
        _activeEnumerator = null;
    }

    /// <summary>Returns the routine to advance next.</summary>
    private IEnumerator? MakeStep(IEnumerator? enumerator)
    {
        if (enumerator?.MoveNext() != true) return _enumeratorStack.TryPop(out var outer) ? outer : null;
        if (enumerator.Current is not IEnumerator nested || nested == enumerator) return enumerator;
        _enumeratorStack.Push(enumerator);
        return nested;
    }
}
