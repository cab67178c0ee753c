/*
 * Calls the listeners kept by the base class one after another on the caller's thread, in the
 * order they were added, and does nothing if there are none.
 */
namespace KX.Callbacks;

// One class for each number of arguments. They live in a namespace of their own, where they don't hide System.Action.

public sealed class Action(System.Action? action = null) : ActionBase<Action, System.Action>(action)
{
    public void Invoke()
    {
        // The index and the count are read anew at each step, because a foreach would throw once a
        // listener changed the list. An exception from a listener reaches the caller and ends the
        // round.
        for (var i = 0; i < callbacks.Count; i++) callbacks[i]();
    }
}

/// <summary>
/// Passing itself as the first type argument makes + and - return this type, so += on a field keeps
/// the same object.
/// </summary>
public sealed class Action<T>(System.Action<T>? action = null) : ActionBase<Action<T>, System.Action<T>>(action)
{
    public void Invoke(T param)
    {
        for (var i = 0; i < callbacks.Count; i++) callbacks[i](param);
    }
}

public sealed class Action<T0, T1>(System.Action<T0, T1>? action = null) : ActionBase<Action<T0, T1>, System.Action<T0, T1>>(action)
{
    public void Invoke(T0 param0, T1 param1)
    {
        for (var i = 0; i < callbacks.Count; i++) callbacks[i](param0, param1);
    }
}

public sealed class Action<T0, T1, T2>(System.Action<T0, T1, T2>? action = null) : ActionBase<Action<T0, T1, T2>, System.Action<T0, T1, T2>>(action)
{
    public void Invoke(T0 param0, T1 param1, T2 param2)
    {
        for (var i = 0; i < callbacks.Count; i++) callbacks[i](param0, param1, param2);
    }
}

public sealed class Action<T0, T1, T2, T3>(System.Action<T0, T1, T2, T3>? action = null) : ActionBase<Action<T0, T1, T2, T3>, System.Action<T0, T1, T2, T3>>(action)
{
    public void Invoke(T0 param0, T1 param1, T2 param2, T3 param3)
    {
        for (var i = 0; i < callbacks.Count; i++) callbacks[i](param0, param1, param2, param3);
    }
}
