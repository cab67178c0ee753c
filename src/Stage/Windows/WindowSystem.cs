using Stage.Scene;

namespace Stage.Windows;

/// <summary>Opens, stacks and closes windows. There is one for the program.</summary>
public static partial class WindowSystem
{
    /// <summary>The node that holds all windows, the topmost last.</summary>
    public static Node root { get; private set; } = new();

    /// <summary>Shows a new window. The callback passes its parameters, before anything else happens to it.</summary>
    public static T? Show<T>(Action<T>? onParametersPass = null) where T : LayoutWindow, new()
    {
        var window = new T();
        if (onParametersPass == null) window.OnEmptyPass();
        else onParametersPass(window);
        return root.Add(window);
    }
}
