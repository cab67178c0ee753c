using KX;
using Stage.Input;
using Stage.Scene;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Tracks which players at this machine have lost their gamepad. The next unused gamepad on which a button is pressed goes to one of them, because
/// most gamepads can't be recognised when they come back.
/// </summary>
internal sealed class LostGamepads(HUDScreen hud) : Node
{
    /// <summary>
    /// Seconds that the first player needs to put down the mouse and pick up a gamepad. A gamepad button that is pressed sooner after a mouse
    /// movement must have been pressed by somebody else.
    /// </summary>
    private const float HandTime = 2;

    /// <summary>
    /// The first player's gamepad, even while they use the mouse; null if they have none. On a shared screen they can't switch to another gamepad,
    /// because somebody else could be holding it.
    /// </summary>
    private Pad? padOfFirst;

    /// <summary>The position of the mouse, and the seconds since it last moved.</summary>
    private Vector2 mouse = Pointers.mouse;
    private float mouseRestedFor = HandTime;

    /// <summary>
    /// The players who have lost their gamepad. The first one in the list gets the next unrecognised gamepad. New entries are added at the front,
    /// because the gamepad that was lost last is the most likely to come back first.
    /// </summary>
    public List<PlayerInput> playerInputs { get; } = [];

    /// <summary>The players for whose gamepads the match waits, if it can be paused.</summary>
    public List<PlayerInput> awaited { get; } = [];

    /// <summary>Whether several people play at this machine.</summary>
    public bool isShared => hud.playerInputs.Count > 1;

    /// <summary>The player who gets the next unused gamepad on which a button is pressed.</summary>
    private PlayerInput? next
        => playerInputs.FirstOrDefault() ?? (isShared && padOfFirst == null && mouseRestedFor >= HandTime ? hud.playerInput : null);

    /// <summary>Whether this gamepad is unused, and there is a player who can take it.</summary>
    public bool IsFree(Pad pad)
        => next != null && !hud.playerInputs.Any(playerInput => FindPad(playerInput) == pad && !playerInputs.Contains(playerInput));

    /// <summary>Whether several people play at this machine, and none of them uses this gamepad.</summary>
    public bool IsUnused(Pad pad) => isShared && !hud.playerInputs.Any(playerInput => FindPad(playerInput) == pad);

    public void Lose(PlayerInput playerInput)
    {
        playerInputs.Insert(0, playerInput);
        awaited.Insert(0, playerInput);
    }

    /// <summary>Stops waiting for the first of the awaited players. This player can still take a gamepad later.</summary>
    public void StopWaiting()
    {
        if (awaited is not [var first, ..]) return;
        awaited.Remove(first);
        playerInputs.Remove(first);
        playerInputs.Add(first);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        mouseRestedFor = Utilities.Set(ref mouse, Pointers.mouse) ? 0 : mouseRestedFor + elapsed;
        for (var i = hud.playerInputs.Count - 1; i >= 0; i--)
            if (hud.playerInputs[i] is var playerInput && IsMissing(playerInput) && !playerInputs.Contains(playerInput))
            {
                Lose(playerInput);
                hud.CancelActions(playerInput);
            }
        if (Pad.all.FirstOrDefault(pad => pad is { isConnected: true, isUsed: true } && IsFree(pad)) is { } found) GiveTo(next!, found);
        if (hud.playerInput is { } first) Follow(first);
        if (hud.gameplay.isInFront && !hud.neverPauses && awaited is [var missed, ..]) hud.OnGamepadLost(missed);
    }

    private Pad? FindPad(PlayerInput playerInput) => playerInput.isGuest ? playerInput.pad : padOfFirst;

    /// <summary>Whether the player's gamepad is gone although they need it. The first player can use the mouse instead.</summary>
    private bool IsMissing(PlayerInput playerInput) => !playerInput.player.values.dead && FindPad(playerInput) is { isGone: true }
        && (playerInput.isGuest || LastInputDevice.current == InputDevice.Gamepad);

    /// <summary>Updates the gamepad of the first player. They keep it while they use the mouse, unless it is gone.</summary>
    private void Follow(PlayerInput first)
    {
        var isLost = playerInputs.Contains(first);
        if (LastInputDevice.current == InputDevice.Gamepad)
        {
            var canTake = !isLost && (!isShared || next == first);
            // after a guest has used a menu, the last gamepad is the guest's
            if (canTake && !LastInputDevice.pad.isTaken) padOfFirst = LastInputDevice.pad;
        }
        else if (hud.gameplay.isInFront && (isLost || padOfFirst is { isGone: true }))
        {
            padOfFirst = null;
            Return(first);
        }
        if (isShared) first.pad = padOfFirst ?? Pad.none;
    }

    /// <param name="next">The player who gets the gamepad, unless it is recognised as the gamepad of another player.</param>
    private void GiveTo(PlayerInput next, Pad pad)
    {
        var playerInput = playerInputs.Find(playerInput => pad.isSameDevice && FindPad(playerInput) == pad) ?? next;
        (FindPad(playerInput) ?? pad).Exchange(pad);
        if (FindPad(playerInput) == null) LastInputDevice.SwitchTo(pad);
        Return(playerInput);
    }

    private void Return(PlayerInput playerInput)
    {
        playerInputs.Remove(playerInput);
        awaited.Remove(playerInput);
    }
}
