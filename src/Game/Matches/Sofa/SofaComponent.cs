using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using VL2.Gameplay;
using VL2.UI.Prompts;

namespace VL2.Matches;

/// <summary>
/// Lets friends sit down by a button of their gamepad, choose a hero and leave again, and tells them how. It also says when there isn't a place for
/// all of them. Whose gamepad is gone has left.
/// </summary>
public sealed class SofaComponent : WindowComponent
{
    private const PadButton JoinButton = PadButton.North, LeaveButton = PadButton.East, ReadyButton = PadButton.South;
    private const float BoardEdge = 5;

    private static readonly PromptRow row = new(height: 30, gap: 20);

    private static readonly Prompt join = new("Sofa|Join", JoinButton), hero = new("Sofa|Hero", PadButton.Left, PadButton.Right),
        leave = new("Sofa|Leave", LeaveButton), ready = new("Sofa|WeAreReady", ReadyButton),
        friends = new("Sofa|Friends"), plugIn = new("Sofa|PlugIn");

    /// <summary>The gamepad that has opened the page: whoever holds it is the first person, and has no need to sit down.</summary>
    private readonly Pad? host = LastDevice.current == InputDevice.Gamepad && !LastDevice.pad.isTaken ? LastDevice.pad : null;
    private Prompt[] prompts = [];

    /// <summary>The gamepads of those who have wanted to sit down where no place is left.</summary>
    private readonly HashSet<Pad> standing = [];

    /// <summary>Whether the page was in front in the last frame. A press that has led back to it means nothing here.</summary>
    private bool wasInFront;

    private bool hasPlace => Sofa.guests.Count + 1 < places;

    /// <param name="places">How many people can play here together.</param>
    public SofaComponent(int places) => this.places = places;

    public int places { get; set; }

    /// <summary>Whether it says what it takes to play together, as long as there is no second gamepad.</summary>
    public bool tellsOfPads { get; init; } = true;

    /// <summary>Whether it lies on a picture, where its words need a board behind them.</summary>
    public bool hasBoard { get; init; }

    /// <summary>Says that all at this machine are ready, which each friend can do for them; null while there is nothing to say.</summary>
    public Action? tellReady { get; set; }

    /// <summary>Raised when somebody has come, left, or chosen another hero.</summary>
    public event Action? Changed;

    public override string? description => prompts.Length > 0 ? $"prompts {string.Join(", ", prompts.Select(prompt => $"\"{prompt.text}\""))}" : null;

    public override Vector2 Measure(Vector2 available) => new(prompts.Length > 0 ? row.Measure(prompts) + row.gap : 0, row.height);

    /// <summary>
    /// Whether a gamepad leads the page. Friends only choose their heroes with theirs, and whoever finds no seat beside them neither begins a match
    /// nor leaves for all. Somebody without friends can't be locked out.
    /// </summary>
    public bool IsLedBy(Pad pad) => !pad.isTaken && (Sofa.guests.Count == 0 || pad == host || !standing.Contains(pad));

    /// <summary>A friend can have led everybody here, such as from the end of a battle, but doesn't lead a page where friends sit down.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        if (LastDevice.pad.isTaken) LastDevice.Forget(LastDevice.pad);
        standing.Clear(); // the first person can have taken up one of their gamepads in a battle
    }

    /// <summary>Makes everything smaller where there is too little room for it.</summary>
    public override void Arrange(Rect place)
    {
        var fitting = MathF.Min(1, place.width / MathF.Max(1, Measure(place.size).x));
        scale = Vector2.one * fitting;
        base.Arrange(new(place.x, place.y, place.width / fitting, place.height / fitting));
    }

    /// <summary>Lets those sit down who press the button for it in this frame.</summary>
    public void SeatNewcomers()
    {
        var before = Sofa.guests.Count;
        foreach (var pad in Pad.all)
        {
            if (!IsFree(pad) || !pad.WentDown(JoinButton)) continue;
            if (hasPlace) Sofa.Join(pad);
            else if (standing.Add(pad) && !IsLedBy(pad)) LastDevice.Forget(pad);
        }
        if (hasPlace) standing.Clear();
        if (Sofa.guests.Count > before) Changed?.Invoke();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var isBack = !wasInFront;
        wasInFront = WindowSystem.Current == window;
        if (!wasInFront) return;
        if (!isBack) HearFriends();
        ShowPrompts();
    }

    protected override void Draw(Painter painter)
    {
        if (hasBoard && prompts.Length > 0)
            painter.Fill(rect.Inset(-BoardEdge), Theme.outline.WithAlpha(0.6f), size.y / 2 + BoardEdge);
        row.Draw(painter, prompts, new(row.gap / 2, size.y / 2));
    }

    private void HearFriends()
    {
        if (tellReady != null && Sofa.guests.Any(guest => guest.pad.WentDown(ReadyButton))) tellReady();
        var isChanged = false;
        foreach (var guest in Sofa.guests.ToArray()) isChanged |= Follow(guest);
        if (isChanged) Changed?.Invoke();
        SeatNewcomers();
    }

    private bool Follow(Guest guest)
    {
        var step = guest.pad.WentDown(PadButton.Right) ? 1 : guest.pad.WentDown(PadButton.Left) ? -1 : 0;
        if (guest.pad.WentDown(LeaveButton)) WindowInput.AwaitRest(); // or the second of two hasty presses would leave the page for all
        if (guest.pad.WentDown(LeaveButton) || guest.pad.isGone) Sofa.Leave(guest);
        else if (step != 0) guest.ChangeHero(step);
        else return false;
        return true;
    }

    /// <summary>Whether a gamepad could bring a guest. Whoever has come here with the only one gives the mouse to somebody else by that.</summary>
    private bool IsFree(Pad pad) => pad is { isConnected: true, isTaken: false }
        && (pad != host || !Pad.all.Any(other => other != host && other.isConnected));

    private void ShowPrompts()
    {
        var isTooSmall = places > 0 && (standing.Count > 0 || Sofa.guests.Count >= places);
        Prompt[] wanted =
        [
            .. isTooSmall ? [new(Localization.Get("Room|TooSmallHere", places))] : Array.Empty<Prompt>(),
            .. places > 1 && Sofa.guests.Count > 0 ? [friends, hero, leave] : Array.Empty<Prompt>(),
            .. tellReady != null && Sofa.guests.Count > 0 ? [ready] : Array.Empty<Prompt>(),
            .. hasPlace && Pad.all.Any(IsFree) ? [join] : Array.Empty<Prompt>(),
        ];
        if (wanted.Length == 0 && places > 1 && tellsOfPads) wanted = [plugIn];
        if (wanted.SequenceEqual(prompts)) return;
        prompts = wanted;
        InvalidateLayout();
    }
}
