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

/// <summary>
/// One of the people who play at this machine. What they have chosen and hold in their hands stands in the parts; the mouse, the fingers, the keys
/// and a gamepad are ways to lead these.
/// </summary>
public sealed class PlayerInput
{
    private const float AnyDistance = -1;

    /// <summary>How far from its middle a press on a roof or a flag means the building. Beside it people begin to draw a rectangle.</summary>
    private const float RoofReach = 70;

    private readonly MouseHandler mouse;

    /// <summary>The button that closes what lay over the match does nothing more.</summary>
    private bool isReady = true;

    public PlayerInput(GameplayComponent root, Player player)
    {
        this.root = root;
        this.player = player;
        pad = Sofa.GetPad(player.userInfo?.id ?? 0);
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
        practice = new(this);
    }

    public Player player { get; }

    /// <summary>The buildings that the next order concerns.</summary>
    public PointSelection selection { get; }

    /// <summary>How much of a garrison the next order sends.</summary>
    public ArmyShare share { get; }

    public SkillHand skills { get; }

    public TouchHandler touch { get; }

    public JoystickInputStrategy1 joystick { get; }

    public PadPractice practice { get; }

    /// <summary>Which keys and buttons do what.</summary>
    public InputConfig config => OwnKeys.config;

    /// <summary>The person's gamepad. Somebody who plays alone may take any. The first of several people has the one they took up.</summary>
    public Pad pad { get; internal set; }

    /// <summary>Whether this is somebody beside the first person: their gamepad is all they have.</summary>
    public bool isGuest { get; }

    /// <summary>Whether the mouse and the fingers are this person's.</summary>
    public bool hasPointer => root.input?.pointing == this;

    /// <summary>The device with which the person plays at this moment.</summary>
    public InputDevice device => isGuest ? InputDevice.Gamepad
        : LastDevice.current == InputDevice.Gamepad && (LastDevice.pad.isTaken || pad == Pad.none) ? InputDevice.Mouse // a gamepad of somebody else
        : LastDevice.current;

    /// <summary>Whether the person has done anything in this match.</summary>
    public bool hasGivenOrders => player.battle.network.playedCommands.Any(command => command.header.playerIndex == player.index);

    /// <summary>The building whose menu the person has opened.</summary>
    public PointInfo? pointWithMenu => root.hud?.FindPointWithMenu(player);

    /// <summary>What the person is about to do; nothing while no button is held.</summary>
    public Gesture? gesture { get; internal set; }

    /// <summary>The building with which a press would do something.</summary>
    public PointInfo? pointedAt { get; private set; }

    /// <summary>Whether the match hears the person. Where it waits for nobody, guests play on below the windows of the first person.</summary>
    internal bool isHeard => root.isInFront
        || (isGuest && root.hud?.keepsLandFree == true && !player.values.ended && WindowSystem.Current?.IsLedBy(pad) == false);

    internal GameplayComponent root { get; }

    internal PointOrders orders { get; }

    internal PointClicks clicks { get; }

    internal Hotkeys hotkeys { get; }

    /// <summary>Where the held pointer is on the screen.</summary>
    internal Vector2 hand { get; set; }

    /// <summary>The place below the held pointer. The land can move there.</summary>
    internal Vector2 pointer => root.ScreenToWorld(hand);

    /// <summary>Finds the mouse or the fingers to which a pointer belongs. The mouse rests while fingers play.</summary>
    public IPointerHandler? FindHandler(PointerEvent at) => at.pointer > 0 ? touch : touch.isTouched ? null : mouse;

    internal void Update(float elapsed)
    {
        share.TakeUsual();
        selection.Update();
        if (!isHeard) LetGo();
        else if (isReady)
        {
            hotkeys.Hear();
            if (root.hud?.HearAnswer(this) != true) HearPad(elapsed);
        }
        else isReady = true;
        skills.Aim();
        gesture?.Update();
        var before = pointedAt;
        pointedAt = FindPointedAt();
        if (pointedAt != null && pointedAt != before) Feel(TapticType.Light);
    }

    /// <summary>Takes back what the person is about to do.</summary>
    /// <returns>Whether there was anything.</returns>
    internal bool DropGesture()
    {
        var isBegun = gesture != null;
        gesture = null;
        return isBegun;
    }

    internal void LetGo()
    {
        gesture = null;
        pointedAt = null;
        isReady = false;
        skills.LetGo();
        joystick.LetGo();
    }

    /// <summary>
    /// The building that is meant by a place on the map: the one that stands near, or else the one whose roof or flag is there.
    /// </summary>
    /// <param name="canBeMeant">Tells which buildings can be meant. Without it all can.</param>
    internal PointInfo? FindPoint(Vector2 place, float threshold, Predicate<PointInfo>? canBeMeant = null)
        => FindNearest(place, threshold, canBeMeant)
            ?? FindNearest(place, AnyDistance, point => IsRoof(point, place) && canBeMeant?.Invoke(point) != false);

    /// <summary>The nearest building. Houses stand on their place, so the eye looks for them above. Nobody goes to a graveyard.</summary>
    internal PointInfo? FindNearest(Vector2 place, float threshold, Predicate<PointInfo>? canBeMeant = null)
        => player.battle.gameplay.GetNearestPoint(place + new Vector2(0, player.battle.parameters.input.pointClickShifting), threshold,
            point => point.type != PointInfo.Type.Graveyard && canBeMeant?.Invoke(point) != false, player);

    /// <summary>Whether a drag that begins there sends soldiers of the person.</summary>
    internal bool CanSendFrom(PointerEvent press)
        => FindPoint(root.ScreenToWorld(press.position), player.battle.parameters.input.clickNearestThreshold)?.Obeys(player) == true;

    /// <summary>Says why something can't be done.</summary>
    /// <param name="place">The place on the screen.</param>
    /// <param name="value">The number that the reason names.</param>
    internal void Refuse(Vector2 place, LocalizationKey reason, float value = 0)
    {
        Sound.Play(Theme.deniedSound);
        Feel(TapticType.Warning);
        root.orders.ShowRefusal(this, place, Localization.Get(reason, value));
    }

    /// <summary>A gamepad that lies on the table keeps quiet.</summary>
    internal void Feel(TapticType effect)
    {
        if (device == InputDevice.Gamepad) pad.Feel(effect);
    }

    internal void Feel(CameraShakeInfo shake)
    {
        if (device == InputDevice.Gamepad) pad.Feel(shake.GetStrength());
    }

    private bool IsRoof(PointInfo point, Vector2 place)
    {
        var way = place - point.position;
        return MathF.Abs(way.x) < RoofReach && way.y > 0 && way.y < root.points[point.index].visual.view.top;
    }

    private void HearPad(float elapsed)
    {
        if (root.hud?.lostGamepads.people.Contains(this) == true) return; // the press that brings a gamepad back is no order
        joystick.Update(elapsed);
        if (!isGuest && root.hud?.keepsLandFree != true) return; // windows lead the first person back and to the menu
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
