using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Components;

/// <summary>
/// Holds something that the server has to tell first. Whoever has to wait for a while sees a ring of dots, and without an answer a button to try
/// again. What was there before stays in view meanwhile.
/// </summary>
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

    /// <summary>Says that there is something to show, maybe because it has come by itself.</summary>
    public void SetFilled()
    {
        isFilled = true;
        Refresh();
    }

    /// <summary>
    /// Says that what was shown until now belongs to something else: if nothing comes, the player can try again. While something loads, it goes only
    /// when that takes a while, so that nothing flashes up between the two.
    /// </summary>
    public void SetEmpty()
    {
        isFilled = false;
        Refresh();
    }

    /// <summary>Loads the content. Another call while one runs is dropped.</summary>
    /// <param name="fetch">Fills the content, and answers whether that worked.</param>
    public void Load(Action<Action<bool>> fetch)
    {
        if (isLoading) return;
        isLoading = true;
        Refresh();
        repeat.SetCallback(() => Load(fetch));
        fetch(hasCome =>
        {
            isLoading = false;
            isFilled |= hasCome;
            if (!IsDestroyed) Refresh(hasFailed: !isFilled);
        });
    }

    /// <summary>
    /// Loads what belongs to the one in view. If the player has gone on to another one when the answer comes, the server is asked about that, and the
    /// player goes on waiting.
    /// </summary>
    /// <param name="findSeen">Finds who or what is in view at this moment.</param>
    /// <param name="ask">Asks about it, and calls back once there is an answer, or none.</param>
    /// <param name="show">Shows the answer, and tells whether there is any.</param>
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
        if (waited < Theme.timeToWait) return;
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

/// <summary>Asks the server once more for what it hasn't answered.</summary>
public sealed class RepeatButtonComponent : ButtonComponent
{
    public RepeatButtonComponent()
    {
        SetText("Problem|TryAgain");
        SetIcon("icon/restart");
        this.MinWidth(Theme.buttonWidth);
    }
}
