namespace KX.Events;

// Each event is a class of its own, derived from the one with its number of arguments.
// Every listener that is there when the invocation begins is called, in order. An error ends it and reaches the caller.

public abstract class SimpleEvent : SimpleEventBase<Action>
{
    public void Invoke()
    {
        var copy = AcquireListenersCopy();
        foreach (var listener in copy) listener();
        ReleaseListenersCopy(copy);
    }
}

public abstract class SimpleEvent<T0> : SimpleEventBase<Action<T0>>
{
    public void Invoke(T0 arg0)
    {
        var copy = AcquireListenersCopy();
        foreach (var listener in copy) listener(arg0);
        ReleaseListenersCopy(copy);
    }
}

public abstract class SimpleEvent<T0, T1> : SimpleEventBase<Action<T0, T1>>
{
    public void Invoke(T0 arg0, T1 arg1)
    {
        var copy = AcquireListenersCopy();
        foreach (var listener in copy) listener(arg0, arg1);
        ReleaseListenersCopy(copy);
    }
}

public abstract class SimpleEvent<T0, T1, T2> : SimpleEventBase<Action<T0, T1, T2>>
{
    public void Invoke(T0 arg0, T1 arg1, T2 arg2)
    {
        var copy = AcquireListenersCopy();
        foreach (var listener in copy) listener(arg0, arg1, arg2);
        ReleaseListenersCopy(copy);
    }
}

public abstract class SimpleEvent<T0, T1, T2, T3> : SimpleEventBase<Action<T0, T1, T2, T3>>
{
    public void Invoke(T0 arg0, T1 arg1, T2 arg2, T3 arg3)
    {
        var copy = AcquireListenersCopy();
        foreach (var listener in copy) listener(arg0, arg1, arg2, arg3);
        ReleaseListenersCopy(copy);
    }
}

public abstract class SimpleEvent<T0, T1, T2, T3, T4> : SimpleEventBase<Action<T0, T1, T2, T3, T4>>
{
    public void Invoke(T0 arg0, T1 arg1, T2 arg2, T3 arg3, T4 arg4)
    {
        var copy = AcquireListenersCopy();
        foreach (var listener in copy) listener(arg0, arg1, arg2, arg3, arg4);
        ReleaseListenersCopy(copy);
    }
}
