using KX;
using Stage.Input;
using Stage.Scene;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Knows who of the people here has lost their gamepad: it was unplugged, or sleeps. Several that are lost together can come back in another order,
/// and most gamepads can't be told from each other. So each of these people takes theirs back by using it, one after the other. Any other that nobody
/// has in their hands does as well.
/// </summary>
internal sealed class LostGamepads(HUDScreen hud) : Node
{
    /// <summary>Seconds that it takes to put down the mouse for a gamepad. A press before that is by somebody else, who only looks on.</summary>
    private const float HandTime = 2;

    /// <summary>
    /// What the first person plays with, or has lost. They can also take the mouse. Whoever plays alone can take another gamepad as well, but where
    /// several people play it would be that of somebody who only looks on.
    /// </summary>
    private Pad? padOfFirst;

    /// <summary>Where the mouse is, and for how many seconds it has been there.</summary>
    private Vector2 mouse = Pointers.mouse;
    private float mouseRestedFor = HandTime;

    /// <summary>
    /// Everybody who has no gamepad now. The first of them is the next who can take one: whoever was last, since that gamepad will most likely be the
    /// next to come back.
    /// </summary>
    public List<PlayerInput> people { get; } = [];

    /// <summary>Those of them for whom the others wait.</summary>
    public List<PlayerInput> awaited { get; } = [];

    /// <summary>Whether several people play at this machine.</summary>
    public bool isShared => hud.people.Count > 1;

    /// <summary>Who gets the next gamepad that somebody uses and nobody has.</summary>
    private PlayerInput? next => people.FirstOrDefault() ?? (isShared && padOfFirst == null && mouseRestedFor >= HandTime ? hud.controls : null);

    /// <summary>Whether whoever is the next to take a gamepad can have this one, since it is in nobody's hands.</summary>
    public bool IsFree(Pad pad) => next != null && !hud.people.Any(person => FindPad(person) == pad && !people.Contains(person));

    /// <summary>Whether a gamepad leads nothing here: several people play, and none of them has it.</summary>
    public bool IsSpare(Pad pad) => isShared && !hud.people.Any(person => FindPad(person) == pad);

    public void Lose(PlayerInput person)
    {
        people.Insert(0, person);
        awaited.Insert(0, person);
    }

    /// <summary>The others go on without whoever comes first. They can still take a gamepad at any time.</summary>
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
    /// Whether somebody plays with a gamepad that is gone. The first person can have put theirs down before for the mouse, and whoever is out of the
    /// match lets it sleep.
    /// </summary>
    private bool IsMissing(PlayerInput person) => !person.player.values.dead && FindPad(person) is { isGone: true }
        && (person.isGuest || LastDevice.current == InputDevice.Gamepad);

    /// <summary>Sees what the first person has in hand. A gamepad that they have only put down for the mouse stays theirs.</summary>
    private void Follow(PlayerInput first)
    {
        var isLost = people.Contains(first);
        if (LastDevice.current == InputDevice.Gamepad)
        {
            var canTake = !isLost && (!isShared || next == first);
            if (canTake && !LastDevice.pad.isTaken) padOfFirst = LastDevice.pad; // else a guest has led a menu
        }
        else if (hud.gameplay.isInFront && (isLost || padOfFirst is { isGone: true }))
        {
            padOfFirst = null;
            Return(first);
        }
        if (isShared) first.pad = padOfFirst ?? Pad.none;
    }

    /// <param name="next">Who gets the gamepad, unless it is surely that of somebody else.</param>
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
