using KX;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Managers;
using VL2.UI.Popups;
using VL2.UI.Prompts;

namespace VL2.UI;

/// <summary>
/// What all screens of the game have in common. A screen sets these values in its constructor, beside its layout:
/// some are asked for before anything is built.
/// </summary>
public abstract class Container : LayoutWindow
{
    private ConsoleKeys? keys;

    /// <summary>Whether the screen may be opened while the server doesn't answer.</summary>
    public bool supportOfflineModeToEnter { get; protected init; } = true;

    /// <summary>Whether the screen stays usable when the server is lost; otherwise a lock covers it until that is back.</summary>
    public bool supportOfflineModeToExit { get; protected init; } = true;

    /// <summary>Whether one battle after the other is chosen here, without a look at the main menu in between.</summary>
    public virtual bool leadsToBattles => false;

    /// <summary>Whether it only shows the player a way, or waits with them. Other guidance comes when it is gone.</summary>
    public virtual bool isGuidance => false;

    /// <summary>Whether a bar below the screen says what the buttons of a gamepad do in it.</summary>
    protected virtual bool showsPrompts => !isOverlay && !letsPointerThrough;

    /// <summary>Whether that bar stays once it is there, whatever is used after the gamepad.</summary>
    internal virtual bool keepsPrompts => false;

    /// <summary>What owners of servers read of where players are.</summary>
    protected virtual string toldName => GetType().Name;

    /// <summary>What the bar for gamepads can't find out by itself.</summary>
    internal virtual Prompt[] ownPrompts => [];

    public override void OnInit()
    {
        base.OnInit();
        if (!showsPrompts) return;
        TellOpened();
        keys = Add(new ConsoleKeys());
        Add(new PadWatch());
    }

    /// <summary>Tells that the player looks at this, also when a window shows something else than before.</summary>
    protected void TellOpened() => AnalyticsManager.SendEvent("window_open", ("id", toldName));

    /// <summary>Shows letters to press where somebody would write who holds a gamepad.</summary>
    public override bool OnPadButton(PadButton button)
    {
        if (button != PadButton.South || WindowInput.Selected is not InputFieldComponent field) return base.OnPadButton(button);
        WindowSystem.Show<LettersScreen>(letters => letters.OnParametersPass(field));
        return true;
    }

    /// <summary>Whether the player has a moment for what could wait, such as how far a quest is.</summary>
    public virtual bool hasTimeForTrifles => false;

    /// <summary>Where a notice may lie for some seconds: on the title, if nothing else is said. Null where it would disturb.</summary>
    public virtual Vector2? FindPlaceForNotice(Vector2 size) => new((this.size.x - size.x) / 2, Theme.smallGap);

    protected override Rect PlaceOn(Rect screen)
        => keys?.isNeeded == true ? screen with { height = screen.height - ConsoleKeys.Height } : screen;
}
