using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Where a board lies over the land. It stays there, whatever else changes on the screen, since nobody can read what hops about. It goes elsewhere
/// only when it says something new, or when it has come to hide more than before and another place is clearly better.
/// </summary>
/// <param name="leastWidth">How narrow the board may become, in its own units, where it would hide something otherwise.</param>
/// <param name="largest">How many times its usual size the board may have; none for one that doesn't get its scale here.</param>
internal sealed class BoardSpot(HUDScreen hud, WindowObject board, float leastWidth = 210, float? largest = null)
{
    /// <summary>How much of a fight a board may hide, as a length: one still sees the soldiers on their road.</summary>
    private const float Tolerance = 12;

    /// <summary>How much less another place has to cost before a board moves there that somebody may be reading.</summary>
    private const float MoveCost = 400;

    /// <summary>Seconds after which a board that hides something looks once more for a place where it hides less.</summary>
    private const double Patience = 1.5;

    private readonly SeenThings things = new(hud, board);
    private (Rect place, float width, float scale)? found;
    private BoardWish wish = null!;
    private Vector2 screen;

    /// <summary>How much the board hid when it last looked for another place, and when that was.</summary>
    private float hidden;
    private double lastSearch;

    /// <summary>What drives the board away if it comes to lie below it, besides the edges; without it all that is worth seeing.</summary>
    public Func<SeenThings, IEnumerable<Rect>>? keepsFree { private get; init; }

    /// <summary>
    /// Whether somebody reads the board at this moment, for one that fades out before it goes elsewhere. Only such a board also goes where it merely
    /// hides less, since something else has left that place.
    /// </summary>
    public Func<bool>? isRead { private get; init; }

    public Rect place => found?.place ?? default;

    /// <summary>How wide the board may become there, in its own units.</summary>
    public float width => found?.width ?? ClearPlace.MostWidth;

    public float scale => found?.scale ?? 1;

    /// <summary>Whether the board has to go elsewhere. It does so as soon as it may.</summary>
    public bool isLost { get; private set; }

    /// <summary>
    /// Whether the board hides soldiers on their way, or what shows the player where to send some. That happens only where no place was free.
    /// </summary>
    public bool hidesFight => Hides(things.FindFight());

    /// <summary>Whether somebody who draws an order has come to the board, or to a building below it.</summary>
    public bool hidesAim => hud.people.Any(person => person.gesture is { } gesture
        && (place.Contains(person.hand) || (gesture is WayDrawing { target: { } target } && Hides(target))));

    public bool Hides(PointInfo point) => ClearPlace.CountHidden(place, [things.FindBuilding(point)]) > 0;

    /// <summary>The board says something new, and finds another place for that.</summary>
    public void Leave()
    {
        if (found == null) return;
        (found, isLost) = (null, false);
        board.InvalidateLayout();
    }

    /// <summary>
    /// Gives the board its place, or lets it keep the one that it has, and grow there unless another is clearly better by then. To be called whenever
    /// the board is placed.
    /// </summary>
    /// <returns>The place that it takes with what it says now.</returns>
    public Rect Keep(BoardWish wish)
    {
        this.wish = wish;
        if (Utilities.Set(ref screen, hud.size) || found == null) Find();
        var grown = Vector2.Max(wish.measure(width, scale), place.size);
        if (grown != place.size)
        {
            found = (Center(grown), width, scale);
            isLost = isLost || HasBetter();
        }
        if (isLost && isRead?.Invoke() != true) Find();
        return Center(wish.measure(width, scale));
    }

    /// <summary>Looks at what has come to lie below the board. To be called in each frame in which somebody may read it.</summary>
    public void Look()
    {
        if (isLost || found == null) return;
        isLost = HasBetter();
        if (isLost) board.InvalidateLayout();
    }

    /// <summary>
    /// Finds another place. Where a board that grows with the interface would hide a building, it takes its usual size: smaller words are better than
    /// a village that nobody sees.
    /// </summary>
    private void Find()
    {
        var grown = largest is { } most ? WindowSystem.GrowUpTo(most) : 1;
        Find(grown);
        if (largest != null && grown > WindowSystem.usualScale && Hides(things.FindBuildings())) Find(WindowSystem.usualScale);
        (hidden, lastSearch, isLost) = (CountHidden(), Frame.RealTime, false);
    }

    private void Find(float scale)
    {
        var (place, width, _) = new ClearPlace(hud, things, wish, scale).Find(leastWidth);
        found = (place, width, scale);
    }

    /// <summary>Whether the board has come to hide more than when it last looked for another place, and there is a clearly better one now.</summary>
    private bool HasBetter()
    {
        var now = CountHidden();
        if (now <= hidden + 1 && (isRead == null || now <= Tolerance || Frame.RealTime < lastSearch + Patience)) return false;
        (hidden, lastSearch) = (now, Frame.RealTime);
        var clear = new ClearPlace(hud, things, wish, scale);
        return clear.Find(leastWidth).cost + MoveCost < clear.GetCost(Center(wish.measure(width, scale)));
    }

    private Rect Center(Vector2 size) => new(place.center.x - size.x / 2, place.y, size.x, size.y);

    private bool Hides(IEnumerable<Rect> others) => ClearPlace.CountHidden(place, [.. others]) > Tolerance;

    private float CountHidden()
        => ClearPlace.CountHidden(place, [.. things.FindEdges(), .. keepsFree?.Invoke(things) ?? things.FindAll(isAiming: wish.home != null)]);
}
