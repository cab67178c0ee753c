using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;
using Action = VL2.Database.Input.Action;

namespace VL2.User;

/// <summary>A key and what it does. A press on it waits for another key, which does the same from then on.</summary>
internal sealed class KeyRowComponent : ButtonComponent
{
    private const float KeyWidth = 84;

    private readonly Action action;
    private readonly Action<string> tell;
    private readonly TextComponent title;
    private bool isWaiting;

    /// <param name="tell">Shows the player what to do, or what has happened.</param>
    public KeyRowComponent(Ui ui, Action action, Action<string> tell)
    {
        (this.action, this.tell) = (action, tell);
        (kind, layout, padding) = (ButtonKind.Bare, new LineLayout(false, Theme.gap), 0);
        Add(KeyPrompt.InList(action).MinWidth(KeyWidth).Align(Stage.Windows.Align.Start, Stage.Windows.Align.Center));
        title = Add(ui.Text(GetTitle(action)).Grow());
        SetCallback(Wait);
        this.MinHeight(0).Align(Stage.Windows.Align.Stretch);
    }

    public override string description => $"button \"{title.text}\"";

    /// <summary>The buttons of a gamepad stay as they are.</summary>
    public override bool isSelectable => LastDevice.current != InputDevice.Gamepad;

    public override bool OnKey(Key key, bool repeated)
    {
        if (!isWaiting) return false;
        if (repeated) return true;
        if (key == Key.Escape) Stop("");
        else if (!OwnKeys.CanBeGiven(key)) tell(Localization.Get("Keys|Fixed", KeyPrompt.NameOf(key)));
        else if (OwnKeys.Give(action, key) is { } other)
            Stop(Localization.Get("Keys|Swapped", KeyPrompt.NameOf(key), Localization.Get(GetTitle(other)),
                KeyPrompt.NameOf(OwnKeys.config.GetKeyboardButton(other))));
        else Stop("");
        return true;
    }

    public override void OnFocusLost()
    {
        base.OnFocusLost();
        if (isWaiting) Stop("");
    }

    private static string GetTitle(Action action) => $"Keys|{action}";

    private void Wait()
    {
        if (!isSelectable) return;
        WindowInput.Select(this);
        isWaiting = true;
        title.color = Theme.goodInk;
        tell(Localization.Get("Keys|Press", title.text));
    }

    private void Stop(string news)
    {
        isWaiting = false;
        title.color = null;
        tell(news);
    }
}
