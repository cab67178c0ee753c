using KX;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Managers;
using VL2.UI.Popups;
using VL2.UI.Prompts;

namespace VL2.UI;

/// <summary>The base class of most screens.</summary>
public abstract class Container : LayoutWindow
{
    private ConsoleKeys? keys;

    /// <summary>Whether the screen can be opened without a connection to the server.</summary>
    public bool supportOfflineModeToEnter { get; protected init; } = true;

    /// <summary>Whether the screen stays usable when the connection is lost. Otherwise it is blocked until the server responds again.</summary>
    public bool supportOfflineModeToExit { get; protected init; } = true;

    /// <summary>Whether urgent windows from the <see cref="PopupQueue"/> may open above this screen, as they may above the main menu.</summary>
    public virtual bool allowsUrgentPopups => false;

    /// <summary>Whether the screen only guides the player. Other guidance is postponed until it closes.</summary>
    public virtual bool isGuidance => false;

    /// <summary>Whether a bar at the bottom lists the functions of the gamepad's buttons.</summary>
    protected virtual bool showsPrompts => !isOverlay && !letsPointerThrough;

    /// <summary>Whether the bar with the gamepad's functions stays visible when the player switches to another input device.</summary>
    internal virtual bool keepsPrompts => false;

    /// <summary>The name of the screen in the server's statistics.</summary>
    protected virtual string analyticsName => GetType().Name;

    /// <summary>Gamepad prompts that can't be derived from the components.</summary>
    internal virtual ButtonPrompt[] ownPrompts => [];

    public override void OnInit()
    {
        base.OnInit();
        if (!showsPrompts) return;
        ReportOpened();
        keys = Add(new ConsoleKeys());
        Add(new PadDisconnectNotifier());
    }

    /// <summary>Reports to the statistics that the screen was opened, or has changed its content.</summary>
    protected void ReportOpened() => AnalyticsManager.SendEvent("window_open", ("id", analyticsName));

    /// <summary>Opens an on-screen keyboard for input fields when a gamepad is used.</summary>
    public override bool OnPadButton(PadButton button)
    {
        if (button != PadButton.South || WindowInput.Selected is not InputFieldComponent field) return base.OnPadButton(button);
        WindowSystem.Show<OnScreenKeyboardScreen>(letters => letters.OnParametersPass(field));
        return true;
    }

    /// <summary>Whether notifications of low priority may be shown, such as the progress of a quest.</summary>
    public virtual bool allowsLowPriority => false;

    /// <summary>The position for a notification of this size; null if none may be shown.</summary>
    public virtual Vector2? FindPlaceForNotice(Vector2 size) => new((this.size.x - size.x) / 2, Theme.smallGap);

    protected override Rect PlaceOn(Rect screen)
        => keys?.isNeeded == true ? screen with { height = screen.height - ConsoleKeys.Height } : screen;
}
