using KX.Engine;

namespace Stage.Windows.Routing;

/// <summary>Tells what a sign without words is, while the mouse rests on it.</summary>
internal sealed class RestingMouse
{
    /// <summary>Seconds until a sign says what it is. Whoever passes by on the way to something else reads nothing.</summary>
    private const float Patience = 0.5f;

    private WindowObject? sign;
    private WordsWindow? words;
    private float restedFor;

    /// <summary>Once for each frame.</summary>
    /// <param name="hovered">The innermost first.</param>
    public void Step(List<WindowObject> hovered)
    {
        var found = hovered.Find(part => !part.meaning.IsNone());
        if (found != sign) Turn(found);
        if (sign == null || restedFor > Patience) return;
        restedFor += Frame.UnscaledDeltaTime;
        if (restedFor > Patience) words = Tips.Show<WordsWindow>(sign, onParametersPass: tip => tip.OnParametersPass(sign.meaning));
    }

    /// <summary>Takes the words away, since whoever presses a sign knows what it is.</summary>
    public void Press()
    {
        words?.Hide();
        restedFor = float.PositiveInfinity;
    }

    private void Turn(WindowObject? found)
    {
        words?.Hide();
        (sign, words, restedFor) = (found, null, 0);
    }
}
