using System.Collections;
using KX.Engine;

namespace VL2;

// A gate at which routines wait until a developer lets them pass, one by one or all.
public static partial class GameProfiler
{
    private static bool _moveNext;
    private static bool _skipAll;

    public static bool SkipAllValue => _skipAll;

    public static void SkipAll(bool value) => _skipAll = value;

    /// <summary>Lets one waiting routine pass.</summary>
    public static void MoveNext() => _moveNext = true;

    /// <param name="awaiter">What is to run when the gate has opened, before the routine goes on.</param>
    public static IEnumerator WaitNext(string? message, Func<IEnumerator>? awaiter = null)
    {
        if (!string.IsNullOrEmpty(message)) Log.Debug(message);
        while (!_skipAll && !_moveNext) yield return null;
        _moveNext = false;
        if (awaiter != null) yield return awaiter();
    }
}
