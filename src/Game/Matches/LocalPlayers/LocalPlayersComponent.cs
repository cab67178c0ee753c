using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using VL2.Gameplay;
using VL2.UI.Prompts;

namespace VL2.Matches;

/// <summary>Lets friends join with their gamepads, choose their heroes, and leave again. It also shows the buttons for this.</summary>
public sealed class LocalPlayersComponent : WindowComponent
{
    private const PadButton JoinButton = PadButton.North, LeaveButton = PadButton.East, ReadyButton = PadButton.South;
    private const float BoardEdge = 5;

    private static readonly PromptRow row = new(height: 30, gap: 20);

    private static readonly ButtonPrompt join = new("Sofa|Join", JoinButton), hero = new("Sofa|Hero", PadButton.Left, PadButton.Right),
        leave = new("Sofa|Leave", LeaveButton), ready = new("Sofa|WeAreReady", ReadyButton),
        friends = new("Sofa|Friends"), plugIn = new("Sofa|PlugIn");

    /// <summary>The gamepad with which the first player has opened the page; null if there is none.</summary>
    private readonly Pad? host = LastInputDevice.current == InputDevice.Gamepad && !LastInputDevice.pad.isTaken ? LastInputDevice.pad : null;
    private ButtonPrompt[] prompts = [];

    /// <summary>The gamepads of players who wanted to join, but found no free seat.</summary>
    private readonly HashSet<Pad> standing = [];

    /// <summary>
    /// Whether the page was in front in the previous frame. If not, a pressed button may have been meant for the window that has just closed.
    /// </summary>
    private bool wasInFront;

    private bool hasPlace => LocalPlayers.guests.Count + 1 < places;

    /// <param name="places">How many people can play together at this machine.</param>
    public LocalPlayersComponent(int places) => this.places = places;

    public int places { get; set; }

    /// <summary>Whether to suggest plugging in a gamepad for a friend.</summary>
    public bool tellsOfPads { get; init; } = true;

    /// <summary>Whether the component lies over a picture, so that its text needs a background.</summary>
    public bool hasBoard { get; init; }

    /// <summary>Called when a guest reports that all players at this machine are ready; null while this isn't possible.</summary>
    public Action? onAllReady { get; set; }

    /// <summary>Raised when a guest has joined, left, or chosen another hero.</summary>
    public event Action? Changed;

    public override string? description => prompts.Length > 0 ? $"prompts {string.Join(", ", prompts.Select(prompt => $"\"{prompt.text}\""))}" : null;

    public override Vector2 Measure(Vector2 available) => new(prompts.Length > 0 ? row.Measure(prompts) + row.gap : 0, row.height);

    /// <summary>
    /// Whether this gamepad controls the page. The gamepads of guests don't. While there are guests, neither do the gamepads of players who have
    /// found no free seat.
    /// </summary>
    public bool IsControlledBy(Pad pad) => !pad.isTaken && (LocalPlayers.guests.Count == 0 || pad == host || !standing.Contains(pad));

    /// <summary>Stops a guest's gamepad from counting as the device used last, because guests don't control the page.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        if (LastInputDevice.pad.isTaken) LastInputDevice.Forget(LastInputDevice.pad);
        standing.Clear(); // the first player may have used one of these gamepads in a match, and needs it to control the page
    }

    /// <summary>Scales the content down if there is too little space.</summary>
    public override void Arrange(Rect bounds)
    {
        var fitting = MathF.Min(1, bounds.width / MathF.Max(1, Measure(bounds.size).x));
        scale = Vector2.one * fitting;
        base.Arrange(new(bounds.x, bounds.y, bounds.width / fitting, bounds.height / fitting));
    }

    /// <summary>Lets players join who have pressed the join button in this frame.</summary>
    public void AddJoiningPlayers()
    {
        var before = LocalPlayers.guests.Count;
        foreach (var pad in Pad.all)
        {
            if (!IsFree(pad) || !pad.WentDown(JoinButton)) continue;
            if (hasPlace) LocalPlayers.Join(pad);
            else if (standing.Add(pad) && !IsControlledBy(pad)) LastInputDevice.Forget(pad);
        }
        if (hasPlace) standing.Clear();
        if (LocalPlayers.guests.Count > before) Changed?.Invoke();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var isBack = !wasInFront;
        wasInFront = WindowSystem.Current == window;
        if (!wasInFront) return;
        if (!isBack) HandleGuests();
        ShowPrompts();
    }

    protected override void Draw(Painter painter)
    {
        if (hasBoard && prompts.Length > 0)
            painter.Fill(rect.Inset(-BoardEdge), Theme.outline.WithAlpha(0.6f), size.y / 2 + BoardEdge);
        row.Draw(painter, prompts, new(row.gap / 2, size.y / 2));
    }

    private void HandleGuests()
    {
        if (onAllReady != null && LocalPlayers.guests.Any(guest => guest.pad.WentDown(ReadyButton))) onAllReady();
        var isChanged = false;
        foreach (var guest in LocalPlayers.guests.ToArray()) isChanged |= Follow(guest);
        if (isChanged) Changed?.Invoke();
        AddJoiningPlayers();
    }

    private bool Follow(LocalGuest guest)
    {
        var step = guest.pad.WentDown(PadButton.Right) ? 1 : guest.pad.WentDown(PadButton.Left) ? -1 : 0;
        if (guest.pad.WentDown(LeaveButton)) WindowInput.IgnoreKeysBriefly(); // otherwise a quick second press would close the page for everybody
        if (guest.pad.WentDown(LeaveButton) || guest.pad.isGone) LocalPlayers.Leave(guest);
        else if (step != 0) guest.ChangeHero(step);
        else return false;
        return true;
    }

    /// <summary>Whether a new guest can use this gamepad. The first player's gamepad is free only if no other one is connected.</summary>
    private bool IsFree(Pad pad) => pad is { isConnected: true, isTaken: false }
        && (pad != host || !Pad.all.Any(other => other != host && other.isConnected));

    private void ShowPrompts()
    {
        var isTooSmall = places > 0 && (standing.Count > 0 || LocalPlayers.guests.Count >= places);
        ButtonPrompt[] wanted =
        [
            .. isTooSmall ? [new(Localization.Get("Room|TooSmallHere", places))] : Array.Empty<ButtonPrompt>(),
            .. places > 1 && LocalPlayers.guests.Count > 0 ? [friends, hero, leave] : Array.Empty<ButtonPrompt>(),
            .. onAllReady != null && LocalPlayers.guests.Count > 0 ? [ready] : Array.Empty<ButtonPrompt>(),
            .. hasPlace && Pad.all.Any(IsFree) ? [join] : Array.Empty<ButtonPrompt>(),
        ];
        if (wanted.Length == 0 && places > 1 && tellsOfPads) wanted = [plugIn];
        if (wanted.SequenceEqual(prompts)) return;
        prompts = wanted;
        InvalidateLayout();
    }
}
