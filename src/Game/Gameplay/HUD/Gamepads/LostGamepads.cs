using Stage.Input;
using Stage.Scene;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Knows who of the people here has lost their gamepad: it was unplugged, or sleeps. Several that are lost together can come back in another order,
/// and most gamepads can't be told from each other. So each of these people takes theirs back by using it, one after the other.
/// </summary>
internal sealed class LostGamepads(HUDScreen hud) : Node
{
    /// <summary>Whoever was last comes first, since that gamepad will most likely be the next to come back.</summary>
    private readonly List<Loss> losses = [];

    /// <summary>The gamepad that each person has in their hands.</summary>
    private readonly Dictionary<PlayerInput, Pad> held = [];

    /// <summary>All gamepads but those that have come back, and that nobody has used yet.</summary>
    private readonly HashSet<Pad> known = [];

    /// <summary>Everybody who has no gamepad now. The first of them is the next who can take one.</summary>
    public IReadOnlyList<PlayerInput> people => losses.ConvertAll(loss => loss.person);

    /// <summary>Those of them for whom the others wait.</summary>
    public IReadOnlyList<PlayerInput> awaited => losses.FindAll(loss => !loss.isPutOff).ConvertAll(loss => loss.person);

    public bool isAlone => hud.people.Count == 1;

    /// <summary>Whether a gamepad has come back, or is a new one, and belongs to whoever is the next to take one.</summary>
    public bool IsFree(Pad pad) => losses.Count > 0 && !known.Contains(pad);

    public void Lose(PlayerInput person, Pad pad) => losses.Insert(0, new(person, pad));

    /// <summary>The others go on without whoever comes first. They can still take their gamepad back at any time.</summary>
    public void PutOff()
    {
        if (losses is not [var first, ..]) return;
        first.isPutOff = true;
        losses.Remove(first);
        losses.Add(first);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        known.RemoveWhere(pad => !pad.isConnected);
        foreach (var person in hud.people.Reverse())
            if (HasLost(person))
            {
                Lose(person, held[person]);
                hud.LetGo(person);
            }
        foreach (var pad in Pad.all)
        {
            if (losses.Count == 0 && pad.isConnected) known.Add(pad);
            else if (pad is { isConnected: true, isUsed: true } && IsFree(pad))
            {
                GiveBack(pad);
                break; // the gamepads may have changed their places
            }
        }
        foreach (var person in hud.people)
            if (FindPad(person) is { } pad && known.Contains(pad)) Hold(person, pad);
            else if (!person.isGuest && hud.gameplay.isInFront && LastDevice.current != InputDevice.Gamepad) Hold(person, null);
        if (hud.gameplay is { isInFront: true, battle.canRest: true } && awaited is [var first, ..]) hud.OnGamepadLost(first);
    }

    private bool HasLost(PlayerInput person)
        => held.TryGetValue(person, out var pad) && !known.Contains(pad) && !losses.Exists(loss => loss.person == person) && FindPad(person) == pad;

    /// <summary>The gamepad with which somebody plays. The first person can also take the mouse, or another one.</summary>
    private Pad? FindPad(PlayerInput person)
    {
        if (person.isGuest) return person.pad;
        if (LastDevice.current != InputDevice.Gamepad) return null;
        return LastDevice.pad.isTaken ? held.GetValueOrDefault(person) : LastDevice.pad; // a guest has led a menu
    }

    private void GiveBack(Pad pad)
    {
        var loss = losses.Find(loss => pad.isSame && loss.pad == pad) ?? losses[0];
        if (loss.pad != pad) loss.pad.Exchange(pad);
        known.Add(loss.pad);
        Hold(loss.person, loss.pad);
    }

    private void Hold(PlayerInput person, Pad? pad)
    {
        losses.RemoveAll(loss => loss.person == person);
        if (pad == null) held.Remove(person);
        else held[person] = pad;
    }

    private sealed class Loss(PlayerInput person, Pad pad)
    {
        public readonly PlayerInput person = person;
        public readonly Pad pad = pad;
        public bool isPutOff;
    }
}
