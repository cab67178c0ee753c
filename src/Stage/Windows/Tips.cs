using KX.Content;
using Stage.Windows.Components;

namespace Stage.Windows;

/// <summary>Small windows beside the element that they explain.</summary>
public static class Tips
{
    /// <summary>Shows a tip beside an element. The tip follows the element and closes when the element disappears.</summary>
    public static T? Show<T>(WindowObject source, TipSide side = TipSide.Up, Action<T>? onParametersPass = null) where T : TipWindow, new()
    {
        var tip = new T();
        tip.Attach(source, side);
        return WindowSystem.Open(tip, onParametersPass) ? tip : null;
    }

    /// <summary>Shows a short explanation beside an element.</summary>
    public static void Explain(WindowObject element, LocalizationKey text, params object?[] parameters)
        => Explain(element, TipSide.Down, text, parameters);

    /// <inheritdoc cref="Explain(WindowObject, LocalizationKey, object[])"/>
    /// <param name="side">The preferred side.</param>
    public static void Explain(WindowObject element, TipSide side, LocalizationKey text, params object?[] parameters)
    {
        var words = new TextComponent();
        words.SetText(text, parameters);
        Explain(element, words, side);
    }

    /// <inheritdoc cref="Explain(WindowObject, LocalizationKey, object[])"/>
    /// <param name="content">The parts to show, for explanations that need more than a text.</param>
    public static void Explain(WindowObject element, WindowComponent content, TipSide side = TipSide.Down)
    {
        var open = WindowSystem.Find<ExplanationWindow>();
        if (open?.source == element)
        {
            if (!open.PressNext()) open.SetContent(content); // unlike a click, pressing the element again with a key doesn't close the explanation
            return;
        }
        open?.Hide();
        Show<ExplanationWindow>(element, side, tip => tip.OnParametersPass(content));
    }

    /// <summary>Moves the selection into an open explanation, through it, or out of it again.</summary>
    /// <returns>False if the caller must move the selection itself.</returns>
    internal static bool LeadInto(NavigationSide side) => WindowSystem.Find<ExplanationWindow>()?.Lead(side) == true;

    /// <summary>Closes the explanation, if one is open.</summary>
    /// <returns>False if no explanation is open.</returns>
    internal static bool CloseExplanation()
    {
        if (WindowSystem.Find<ExplanationWindow>() is not { } open) return false;
        open.Hide();
        return true;
    }
}
