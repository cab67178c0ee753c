using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Components;

/// <summary>
/// Something that the server has to tell first. Until then there is a ring of dots, and without an answer a button to try again. What was
/// there before stays in view meanwhile.
/// </summary>
public sealed class LoadingComponent : WindowComponent
{
    private readonly WindowObject content;
    private readonly WaitingComponent waiting = new();
    private readonly RepeatButtonComponent repeat = new();
    private bool isLoading;

    public LoadingComponent(WindowObject content)
    {
        this.content = Add(content);
        Add(waiting.Align(Stage.Windows.Align.Center));
        Add(repeat.Align(Stage.Windows.Align.Center));
        Show(content: false, waiting: false, repeat: false);
    }

    /// <summary>Another call while one runs is dropped.</summary>
    /// <param name="fetch">Fills the content, and answers whether that worked.</param>
    /// <param name="isFilled">There are old figures to show.</param>
    public void Load(Action<Action<bool>> fetch, bool isFilled = false)
    {
        if (isLoading) return;
        isLoading = true;
        Show(content: isFilled, waiting: !isFilled, repeat: false);
        repeat.SetCallback(() => Load(fetch));
        fetch(hasCome =>
        {
            isLoading = false;
            if (!IsDestroyed) Show(content: hasCome || isFilled, waiting: false, repeat: !hasCome && !isFilled);
        });
    }

    private void Show(bool content, bool waiting, bool repeat)
        => (this.content.active, this.waiting.active, this.repeat.active) = (content, waiting, repeat);
}
