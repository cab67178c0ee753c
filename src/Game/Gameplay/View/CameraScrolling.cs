using KX;
using KX.Engine;
using Stage.Input;
using VL2.Database.Map;

namespace VL2.Gameplay;

/// <summary>Lets players move the view on maps where the battlefield is larger than the screen. This has no effect on the simulation.</summary>
public sealed class CameraScrolling(GameplayComponent root)
{
    /// <summary>The distance from the edge of the window at which the mouse moves the view.</summary>
    private const float Edge = 6;

    /// <summary>The part of the view in which the cursor of a gamepad can move without moving the view.</summary>
    private const float PadRoom = 0.6f;

    private static readonly (Key key, Vector2 delta)[] keys
        = [(Key.Left, new(-1, 0)), (Key.Right, new(1, 0)), (Key.Up, new(0, 1)), (Key.Down, new(0, -1))];

    private readonly RectOffset around = root.battle.mapHeader.gameplayRectOffset;
    private Vector2 pace, pushed;

    public bool isPossible => root.battle.mapHeader.isWide;

    /// <summary>The offset of the view from its default position.</summary>
    public Vector2 shift { get; private set; }

    /// <summary>Whether the player has already moved the view.</summary>
    public bool isKnown { get; private set; }

    /// <summary>Whether the arrow keys move the view. In replays they control the time.</summary>
    private bool usesArrows => root.replay == null;

    public bool Takes(Key key) => isPossible && (key == Key.Home || (usesArrows && Array.Exists(keys, item => item.key == key)));

    /// <summary>Moves the view to this position, within the battlefield.</summary>
    public void LookAt(Vector2 position)
    {
        isKnown = true;
        Show(position);
    }

    /// <summary>Whether the battlefield continues beyond this side of the view.</summary>
    public bool CanGo(Vector2 side)
        => (side.x < 0 && shift.x > -around.left) || (side.x > 0 && shift.x < around.right)
        || (side.y < 0 && shift.y > -around.bottom) || (side.y > 0 && shift.y < around.top);

    /// <summary>Moves the view towards this side in this frame.</summary>
    public void Push(Vector2 side) => pushed = side;

    /// <summary>Moves the view to the player's first building, as at the start of a match.</summary>
    internal void LookHome()
    {
        if (root.battle.gameplay.points.Find(point => point.owner == root.actor) is { } home) Show(home.position);
    }

    internal void Update(float elapsed)
    {
        if (!isPossible) return;
        var (world, delta) = (root.battle.parameters.world, root.isInFront ? FindScrollDirection() : Vector2.zero);
        var change = (delta == Vector2.zero ? world.multiscreenSmoothStepDecrease : world.multiscreenSmoothStepIncrease) * elapsed;
        pace += Shorten(delta - pace, change);
        pushed = Vector2.zero;
        isKnown |= delta != Vector2.zero;
        if (Keyboard.IsDown(Key.Home) && root.isInFront) LookHome();
        else Show(shift - root.battle.multiscreen.offset + pace * (world.multiscreenScrollSpeed * elapsed));
    }

    private void Show(Vector2 position)
    {
        var wanted = position + root.battle.multiscreen.offset;
        shift = new(float.Clamp(wanted.x, -around.left, around.right), float.Clamp(wanted.y, -around.bottom, around.top));
    }

    private Vector2 FindScrollDirection()
    {
        if (root.playerInput is { device: InputDevice.Gamepad } playerInput) return FollowCursor(playerInput.joystick.place);
        var delta = pushed;
        foreach (var (key, side) in keys)
            if (usesArrows && Keyboard.IsDown(key)) delta += side;
        if (delta != Vector2.zero || LastInputDevice.current != InputDevice.Mouse || !Application.isFocused) return delta.normalized;
        var (mouse, size) = (Pointers.mouse, root.size);
        if (mouse == Vector2.zero && !root.isPointedAt) return delta; // the mouse hasn't been moved yet
        return new Vector2(FindSide(mouse.x, size.x), -FindSide(mouse.y, size.y)).normalized; // in the world y points up
    }

    /// <returns>-1 at the left or upper edge of the window, 1 at the right or lower edge, and 0 between them.</returns>
    private static int FindSide(float mouse, float length) => mouse <= Edge ? -1 : mouse >= length - Edge ? 1 : 0;

    /// <summary>Moves the view when the cursor of a gamepad is near an edge. The closer to the edge, the faster.</summary>
    private Vector2 FollowCursor(Vector2 cursor)
    {
        var view = root.camera.view;
        var from = cursor - view.center;
        var space = view.size / 2 * PadRoom;
        var outside = from - Vector2.Max(-space, Vector2.Min(from, space));
        return Shorten(outside / (view.width * 0.2f), 1);
    }

    private static Vector2 Shorten(Vector2 delta, float longest) => delta.magnitude > longest ? delta.normalized * longest : delta;
}
