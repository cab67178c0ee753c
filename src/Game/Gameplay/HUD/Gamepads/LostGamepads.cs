using KX;
using Stage.Input;
using Stage.Scene;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Tracks which local players have lost their gamepad, since it was unplugged or sleeps. Several lost gamepads can come back in another order, and
/// most can't be told apart. So these players take one back in turn by using it; any gamepad that nobody else uses will do.
/// </summary>
internal sealed class LostGamepads(HUDScreen hud) : Node
{
    /// <summary>
    /// Seconds that it takes to put down the mouse and pick up a gamepad. An earlier press comes from another person, who only watches.
    /// </summary>
    private const float HandTime = 2;

    /// <summary>
    /// The gamepad that the first player uses or has lost. They can also take the mouse. A single player can take another gamepad as well, but where
    /// several play it would belong to a person who only watches.
    /// </summary>
    private Pad? padOfFirst;

    /// <summary>The position of the mouse, and for how many seconds it hasn't moved.</summary>
    private Vector2 mouse = Pointers.mouse;
    private float mouseRestedFor = HandTime;

    /// <summary>
    /// All players without a gamepad. The first of them gets the next one: the last to lose theirs, since that gamepad will most likely be the next
    /// to come back.
    /// </summary>
    public List<PlayerInput> people { get; } = [];

    /// <summary>Those of them for whom the match waits.</summary>
    public List<PlayerInput> awaited { get; } = [];

    /// <summary>Whether several people play at this machine.</summary>
    public bool isShared => hud.people.Count > 1;

    /// <summary>The player who gets the next unused gamepad on which a button is pressed.</summary>
    private PlayerInput? next => people.FirstOrDefault() ?? (isShared && padOfFirst == null && mouseRestedFor >= HandTime ? hud.controls : null);

    /// <summary>Whether this gamepad is unused, and a player waits for one.</summary>
    public bool IsFree(Pad pad) => next != null && !hud.people.Any(person => FindPad(person) == pad && !people.Contains(person));

    /// <summary>Whether a gamepad controls nothing here: several people play, and none of them uses it.</summary>
    public bool IsSpare(Pad pad) => isShared && !hud.people.Any(person => FindPad(person) == pad);

    public void Lose(PlayerInput person)
    {
        people.Insert(0, person);
        awaited.Insert(0, person);
    }

    /// <summary>Lets the match go on without the first player of the list. They can still take a gamepad at any time.</summary>
    public void PutOff()
    {
        if (awaited is not [var first, ..]) return;
        awaited.Remove(first);
        people.Remove(first);
        people.Add(first);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        mouseRestedFor = Utilities.Set(ref mouse, Pointers.mouse) ? 0 : mouseRestedFor + elapsed;
        for (var i = hud.people.Count - 1; i >= 0; i--)
            if (hud.people[i] is var person && IsMissing(person) && !people.Contains(person))
            {
                Lose(person);
                hud.LetGo(person);
            }
        if (Pad.all.FirstOrDefault(pad => pad is { isConnected: true, isUsed: true } && IsFree(pad)) is { } found) GiveTo(next!, found);
        if (hud.controls is { } first) Follow(first);
        if (hud.gameplay.isInFront && !hud.waitsForNobody && awaited is [var missed, ..]) hud.OnGamepadLost(missed);
    }

    private Pad? FindPad(PlayerInput person) => person.isGuest ? person.pad : padOfFirst;

    /// <summary>
    /// Whether the player's gamepad is gone while they need it. The first player may have switched to the mouse before, and a defeated player doesn't
    /// need one.
    /// </summary>
    private bool IsMissing(PlayerInput person) => !person.player.values.dead && FindPad(person) is { isGone: true }
        && (person.isGuest || LastDevice.current == InputDevice.Gamepad);

    /// <summary>Tracks which device the first player uses. A gamepad that they have only put down for the mouse stays theirs.</summary>
    private void Follow(PlayerInput first)
    {
        var isLost = people.Contains(first);
        if (LastDevice.current == InputDevice.Gamepad)
        {
            var canTake = !isLost && (!isShared || next == first);
            if (canTake && !LastDevice.pad.isTaken) padOfFirst = LastDevice.pad; // otherwise a guest has used a menu
        }
        else if (hud.gameplay.isInFront && (isLost || padOfFirst is { isGone: true }))
        {
            padOfFirst = null;
            Return(first);
        }
        if (isShared) first.pad = padOfFirst ?? Pad.none;
    }

    /// <param name="next">The player who gets the gamepad, unless it can be recognised as that of another one.</param>
    private void GiveTo(PlayerInput next, Pad pad)
    {
        var person = people.Find(person => pad.isSame && FindPad(person) == pad) ?? next;
        (FindPad(person) ?? pad).Exchange(pad);
        if (FindPad(person) == null) LastDevice.HandTo(pad);
        Return(person);
    }

    private void Return(PlayerInput person)
    {
        people.Remove(person);
        awaited.Remove(person);
    }
}
