using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Components;

/// <summary>Shows data from the server. As long as there is none, it shows a waiting animation, or a button to try again after a failure.</summary>
public sealed class LoadingComponent : WindowComponent
{
    private readonly WindowObject content;
    private readonly PanelComponent waiting = new() { layout = LineLayout.Column(Theme.gap), padding = Theme.panelPadding };
    private readonly RepeatButtonComponent repeat = new();
    private bool isLoading, isFilled;
    private float waited;

    public LoadingComponent(WindowObject content)
    {
        this.content = Add(content);
        Add(waiting.Align(Align.Center));
        waiting.Add(new WaitingComponent().Align(Align.Center));
        waiting.Add(new TextComponent { role = TextRole.Strong }).SetText("Common|Asking");
        Add(repeat.Align(Align.Center));
        Refresh();
    }

    private bool isWaiting => isLoading && !isFilled;

    /// <summary>Marks the content as available and shows it.</summary>
    public void SetFilled()
    {
        isFilled = true;
        Refresh();
    }

    /// <summary>
    /// Marks the content as out of date. If new content is already being loaded, the old content stays visible for a moment, to avoid flickering.
    /// </summary>
    public void SetEmpty()
    {
        isFilled = false;
        Refresh();
    }

    /// <summary>Loads the content. Ignored while another call is running.</summary>
    /// <param name="fetch">Requests and fills the content. It must then call back with whether that succeeded.</param>
    public void Load(Action<Action<bool>> fetch)
    {
        if (isLoading) return;
        isLoading = true;
        Refresh();
        repeat.SetCallback(() => Load(fetch));
        fetch(isLoaded =>
        {
            isLoading = false;
            isFilled |= isLoaded;
            if (!IsDestroyed) Refresh(hasFailed: !isFilled);
        });
    }

    /// <summary>
    /// Loads the data of the selected object. If the player selects another object before the answer arrives, the data of the new object is requested
    /// next, and the player continues to wait.
    /// </summary>
    /// <param name="findSeen">Returns the object that is currently selected.</param>
    /// <param name="ask">Requests the data of the object, and calls back after the answer or a failure.</param>
    /// <param name="show">Shows the data, and returns whether there is any.</param>
    public void Load<T>(Func<T> findSeen, Action<T, Action> ask, Func<bool> show) where T : class
    {
        Load(Ask);

        void Ask(Action<bool> onEnd)
        {
            var asked = findSeen();
            ask(asked, () =>
            {
                if (IsDestroyed) return;
                if (findSeen() == asked) onEnd(show());
                else Ask(onEnd);
            });
        }
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        waited = isWaiting ? waited + Frame.UnscaledDeltaTime : 0;
        if (waited < Theme.loaderDelay) return;
        content.active = false;
        waiting.SetShown(true);
    }

    private void Refresh(bool hasFailed = false)
    {
        content.active = isFilled || (isWaiting && content.active);
        if (!isWaiting) waiting.SetVisible(false);
        repeat.active = hasFailed;
    }
}

/// <summary>A button that repeats a failed request.</summary>
public sealed class RepeatButtonComponent : ButtonComponent
{
    public RepeatButtonComponent()
    {
        SetText("Problem|TryAgain");
        SetIcon("icon/restart");
        this.MinWidth(Theme.buttonWidth);
    }
}
