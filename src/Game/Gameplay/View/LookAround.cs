using KX;
using KX.Engine;
using Stage.Input;
using VL2.Database.Map;

namespace VL2.Gameplay;

/// <summary>
/// On some maps the battlefield is larger than the view. Players look around there with the arrow keys or with the mouse at the edge of the window,
/// and the view goes along with the cursor of a gamepad. The match knows nothing of it.
/// </summary>
public sealed class LookAround(GameplayComponent root)
{
    /// <summary>How near to the edge of the window the mouse has to be to move the view.</summary>
    private const float Edge = 6;

    /// <summary>How much of the view the cursor of a gamepad can use before the view follows it.</summary>
    private const float PadRoom = 0.6f;

    private static readonly (Key key, Vector2 way)[] keys
        = [(Key.Left, new(-1, 0)), (Key.Right, new(1, 0)), (Key.Up, new(0, 1)), (Key.Down, new(0, -1))];

    private readonly RectOffset around = root.battle.mapHeader.gameplayRectOffset;
    private Vector2 pace, pushed;

    public bool isPossible => root.battle.mapHeader.isWide;

    /// <summary>How far the player looks beside the middle of the screen.</summary>
    public Vector2 shift { get; private set; }

    /// <summary>Whether the player has found out that there is more to see.</summary>
    public bool isKnown { get; private set; }

    /// <summary>Whether the arrow keys move the view. In recorded matches they lead through time.</summary>
    private bool usesArrows => root.replay == null;

    public bool Takes(Key key) => isPossible && (key == Key.Home || (usesArrows && Array.Exists(keys, item => item.key == key)));

    /// <summary>Shows this place, as far as the battlefield reaches.</summary>
    public void LookAt(Vector2 place)
    {
        isKnown = true;
        Show(place);
    }

    /// <summary>Whether the battlefield goes on beyond this side of the view.</summary>
    public bool CanGo(Vector2 side)
        => (side.x < 0 && shift.x > -around.left) || (side.x > 0 && shift.x < around.right)
        || (side.y < 0 && shift.y > -around.bottom) || (side.y > 0 && shift.y < around.top);

    /// <summary>Looks farther to this side for a moment.</summary>
    public void Push(Vector2 side) => pushed = side;

    /// <summary>Shows the player's first building, where a match begins.</summary>
    internal void LookHome()
    {
        if (root.battle.gameplay.points.Find(point => point.owner == root.actor) is { } home) Show(home.position);
    }

    internal void Update(float elapsed)
    {
        if (!isPossible) return;
        var (world, way) = (root.battle.parameters.world, root.isInFront ? FindWay() : Vector2.zero);
        var change = (way == Vector2.zero ? world.multiscreenSmoothStepDecrease : world.multiscreenSmoothStepIncrease) * elapsed;
        pace += Shorten(way - pace, change);
        pushed = Vector2.zero;
        isKnown |= way != Vector2.zero;
        if (Keyboard.IsDown(Key.Home) && root.isInFront) LookHome();
        else Show(shift - root.battle.multiscreen.offset + pace * (world.multiscreenScrollSpeed * elapsed));
    }

    private void Show(Vector2 place)
    {
        var wanted = place + root.battle.multiscreen.offset;
        shift = new(float.Clamp(wanted.x, -around.left, around.right), float.Clamp(wanted.y, -around.bottom, around.top));
    }

    private Vector2 FindWay()
    {
        if (root.controls is { device: InputDevice.Gamepad } person) return FollowCursor(person.joystick.place);
        var way = pushed;
        foreach (var (key, side) in keys)
            if (usesArrows && Keyboard.IsDown(key)) way += side;
        if (way != Vector2.zero || LastDevice.current != InputDevice.Mouse || !Application.isFocused) return way.normalized;
        var (mouse, size) = (Pointers.mouse, root.size);
        if (mouse == Vector2.zero && !root.isPointedAt) return way; // it has never moved
        return new Vector2(FindSide(mouse.x, size.x), -FindSide(mouse.y, size.y)).normalized; // on the land y goes up
    }

    /// <returns>-1 at the start of the window, 1 at its end, and 0 between them.</returns>
    private static int FindSide(float mouse, float length) => mouse <= Edge ? -1 : mouse >= length - Edge ? 1 : 0;

    /// <summary>The view follows the cursor of a gamepad: the farther outside that is, the faster.</summary>
    private Vector2 FollowCursor(Vector2 cursor)
    {
        var view = root.camera.view;
        var from = cursor - view.center;
        var room = view.size / 2 * PadRoom;
        var outside = from - Vector2.Max(-room, Vector2.Min(from, room));
        return Shorten(outside / (view.width * 0.2f), 1);
    }

    private static Vector2 Shorten(Vector2 way, float longest) => way.magnitude > longest ? way.normalized * longest : way;
}
