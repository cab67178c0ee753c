using Stage.Windows.Flows;

namespace Stage.Windows;

// Ways from one window to the next, and windows that are called like functions.
public abstract partial class LayoutWindow
{
    /// <summary>Shows a new window of the same class with the same parameters.</summary>
    internal Func<LayoutWindow?>? showAgain { get; init; }

    /// <summary>The function that the window is a part of, if it was called.</summary>
    internal FunctionCall? call { get; set; }

    /// <summary>How the player came here; nothing for a window that was simply shown.</summary>
    public Transition? arrival { get; private set; }

    /// <summary>Shows the window again that led here and hid itself.</summary>
    public void ShowPrevious()
    {
        if (arrival is { hidesSource: true } came && came.showSource?.Invoke() is { } previous) previous.arrival = came.before;
    }

    /// <summary>Goes to another window. A function that this window is a part of goes on there.</summary>
    /// <param name="hide">Hides this window.</param>
    /// <param name="wait">Shows the other when this one is hidden; then there is nothing to return yet.</param>
    protected T? Flow<T>(bool hide = false, bool wait = false, Action<T>? onParametersPass = null, Action<T>? onInstance = null)
        where T : LayoutWindow, new()
    {
        var edge = FlowTable.Find(this, typeof(T));
        return Go(edge, hide, wait, onParametersPass, target =>
        {
            target.call = call;
            onInstance?.Invoke(target);
        });
    }

    /// <summary>Calls a function: opens its first window, and reports when one of its windows ends it.</summary>
    protected T? FlowFunction<T>(bool hide = false, bool wait = false, Action<FunctionRoutes<T>>? onFunctionEnds = null,
        Action<T>? onParametersPass = null) where T : LayoutWindow, new()
    {
        var edge = FlowTable.Find(this, typeof(T));
        return Go(edge, hide, wait, onParametersPass, target =>
        {
            if (onFunctionEnds != null) target.call = new FunctionCall(exit => onFunctionEnds(new(target, exit)));
        });
    }

    /// <summary>Ends the function now; the window stays. A reusable call can be ended again.</summary>
    protected void FlowFunctionReturn(bool reusable = false, int exit = 0) => call?.End(exit, reusable);

    /// <summary>Hides the window and ends the function.</summary>
    protected void FlowHideFunctionReturn(bool reusable = false, int exit = 0)
    {
        Hide();
        FlowFunctionReturn(reusable, exit);
    }

    /// <summary>Hides the window, and ends the function when it is hidden.</summary>
    protected void FlowWaitHideFunctionReturn(bool reusable = false, int exit = 0) => Hide(() => FlowFunctionReturn(reusable, exit));

    private T? Go<T>(FlowEdge edge, bool hide, bool wait, Action<T>? onParametersPass, Action<T> onInstance)
        where T : LayoutWindow, new()
    {
        if (hide && wait)
        {
            Hide(() => _ = Arrive() ?? showAgain?.Invoke()); // one of them must be on the screen
            return null;
        }
        var target = Arrive();
        if (hide && target != null) Hide();
        return target;

        T? Arrive()
        {
            if (WindowSystem.Show(onParametersPass) is not { } shown) return null;
            shown.arrival = new Transition(edge, hide) { showSource = showAgain, before = arrival };
            onInstance(shown);
            return shown;
        }
    }
}
