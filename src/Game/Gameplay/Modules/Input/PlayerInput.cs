using KX;
using KX.Content;
using KX.Taptic;
using Stage.Input;
using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using VL2.Database.Camera;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>The input of one player at this machine. Mouse, touch, keys and gamepad all control the same selection and the same actions.</summary>
public sealed class PlayerInput
{
    private const float AnyDistance = -1;

    /// <summary>How far to the left or right of a building's centre a press on its roof or flag still counts for the building.</summary>
    private const float RoofReach = 70;

    private readonly MouseHandler mouse;

    /// <summary>
    /// False while the player's input is ignored and in the first frame afterwards, so that the button that closed a window does nothing else.
    /// </summary>
    private bool isReady = true;

    public PlayerInput(GameplayComponent root, Player player)
    {
        this.root = root;
        this.player = player;
        pad = LocalPlayers.GetPad(player.userInfo?.id ?? 0);
        isGuest = pad != Pad.any;
        selection = new(this);
        share = new(player);
        orders = new(this);
        clicks = new(this);
        skills = new(this);
        mouse = new(this);
        touch = new(this);
        hotkeys = new(this);
        joystick = new(this);
        gamepadExperience = new(this);
    }

    public Player player { get; }

    /// <summary>The buildings to which the next order applies.</summary>
    public BuildingSelection selection { get; }

    /// <summary>The share of a garrison that the next order sends.</summary>
    public ArmyShare share { get; }

    public SkillCasting skills { get; }

    public TouchHandler touch { get; }

    public JoystickInputStrategy1 joystick { get; }

    public GamepadExperience gamepadExperience { get; }

    /// <summary>The assignment of keys and buttons.</summary>
    public InputConfig config => KeyBindings.config;

    /// <summary>The player's gamepad. A single player can use any gamepad. Several players can each use only their own.</summary>
    public Pad pad { get; internal set; }

    /// <summary>Whether the player is a guest of the first player at this machine. Guests can only use their gamepad.</summary>
    public bool isGuest { get; }

    /// <summary>Whether this player uses the mouse and touch input.</summary>
    public bool hasPointer => root.input?.pointing == this;

    /// <summary>The device that the player is using at the moment.</summary>
    public InputDevice device => isGuest ? InputDevice.Gamepad
        // somebody else used a gamepad
        : LastInputDevice.current == InputDevice.Gamepad && (LastInputDevice.pad.isTaken || pad == Pad.none) ? InputDevice.Mouse
        : LastInputDevice.current;

    /// <summary>Whether the player has given any command in this match.</summary>
    public bool hasGivenOrders => player.battle.network.playedCommands.Any(command => command.header.playerIndex == player.index);

    /// <summary>The building whose menu the player has opened, or null.</summary>
    public PointInfo? pointWithMenu => root.hud?.FindPointWithMenu(player);

    /// <summary>What the player is doing with a held button or finger, or null.</summary>
    public Gesture? gesture { get; internal set; }

    /// <summary>The building at which the player points; null if they can't select it or send units there.</summary>
    public PointInfo? pointedAt { get; private set; }

    /// <summary>
    /// Whether the match accepts the player's input. In matches that can't be paused, guests can play on while another player has a window open.
    /// </summary>
    internal bool acceptsInput => root.isInFront
        || (isGuest && root.hud?.keepsMapVisible == true && !player.values.ended && WindowSystem.Current?.IsControlledBy(pad) == false);

    internal GameplayComponent root { get; }

    internal BuildingOrders orders { get; }

    internal BuildingClicks clicks { get; }

    internal Hotkeys hotkeys { get; }

    /// <summary>The position of the player's gesture on the screen.</summary>
    internal Vector2 hand { get; set; }

    /// <summary>The position of the player's gesture on the map. It changes when the view moves.</summary>
    internal Vector2 pointer => root.ScreenToWorld(hand);

    /// <summary>Returns the handler for a pointer. The mouse is ignored while fingers touch the screen.</summary>
    public IPointerHandler? FindHandler(PointerEvent at) => at.pointer > 0 ? touch : touch.isTouched ? null : mouse;

    internal void Update(float elapsed)
    {
        share.ApplySetting();
        selection.Update();
        if (!acceptsInput) CancelActions();
        else if (isReady)
        {
            hotkeys.HandleKeys();
            if (root.hud?.ReadAnswer(this) != true) HandlePad(elapsed);
        }
        else isReady = true;
        skills.Aim();
        gesture?.Update();
        var before = pointedAt;
        pointedAt = FindPointedAt();
        if (pointedAt != null && pointedAt != before) Rumble(TapticType.Light);
    }

    /// <summary>Cancels the player's current gesture.</summary>
    /// <returns>Whether there was a gesture.</returns>
    internal bool DropGesture()
    {
        var hadGesture = gesture != null;
        gesture = null;
        return hadGesture;
    }

    internal void CancelActions()
    {
        gesture = null;
        pointedAt = null;
        isReady = false;
        skills.StopAiming();
        joystick.Cancel();
    }

    /// <summary>
    /// The building that the player means with a position on the map: the nearest one within the threshold, or else one whose roof or flag is there.
    /// </summary>
    /// <param name="canBeMeant">Which buildings can be chosen; null for all.</param>
    internal PointInfo? FindPoint(Vector2 position, float threshold, Predicate<PointInfo>? canBeMeant = null)
        => FindNearest(position, threshold, canBeMeant)
            ?? FindNearest(position, AnyDistance, point => IsRoof(point, position) && canBeMeant?.Invoke(point) != false);

    /// <summary>
    /// The nearest building, except for graveyards. The picture of a building lies above its position, so the search is shifted down.
    /// </summary>
    internal PointInfo? FindNearest(Vector2 position, float threshold, Predicate<PointInfo>? canBeMeant = null)
        => player.battle.gameplay.GetNearestPoint(position + new Vector2(0, player.battle.parameters.input.pointClickShifting), threshold,
            point => point.type != PointInfo.Type.Graveyard && canBeMeant?.Invoke(point) != false, player);

    /// <summary>Whether a building that obeys the player is at the position of this press.</summary>
    internal bool CanSendFrom(PointerEvent press)
        => FindPoint(root.ScreenToWorld(press.position), player.battle.parameters.input.clickNearestThreshold)?.Obeys(player) == true;

    /// <summary>Explains why an action isn't possible.</summary>
    /// <param name="position">The position of the message on the screen.</param>
    /// <param name="value">The number for the text.</param>
    internal void ShowRefusal(Vector2 position, LocalizationKey reason, float value = 0)
    {
        Sound.Play(Theme.deniedSound);
        Rumble(TapticType.Warning);
        root.orders.ShowRefusal(this, position, Localization.Get(reason, value));
    }

    /// <summary>Vibrates the gamepad, but only while the player uses it.</summary>
    internal void Rumble(TapticType effect)
    {
        if (device == InputDevice.Gamepad) pad.Rumble(effect);
    }

    internal void Rumble(CameraShakeInfo shake)
    {
        if (device == InputDevice.Gamepad) pad.Rumble(shake.GetStrength());
    }

    private bool IsRoof(PointInfo point, Vector2 position)
    {
        var delta = position - point.position;
        return MathF.Abs(delta.x) < RoofReach && delta.y > 0 && delta.y < root.points[point.index].visual.view.top;
    }

    private void HandlePad(float elapsed)
    {
        if (root.hud?.lostGamepads.playerInputs.Contains(this) == true) return; // the button press that brings back a gamepad gives no order
        joystick.Update(elapsed);
        if (!isGuest && root.hud?.keepsMapVisible != true) return; // the windows handle Start and East for this player
        if (pad.WentDown(PadButton.Start)) root.hud?.OnStart(this);
        else if (pad.WentDown(PadButton.East) && !joystick.layout.Takes(PadButton.East)) root.hud?.GoBack(this);
    }

    private PointInfo? FindPointedAt()
    {
        if (device == InputDevice.Gamepad) return joystick.pointedAt;
        if (gesture != null || skills.aim != null || !root.isPointedAt) return null;
        var found = FindPoint(root.ScreenToWorld(Pointers.mouse), player.battle.parameters.input.clickNearestThreshold);
        return found?.Obeys(player) == true || selection.points.Count > 0 ? found : null;
    }
}
