using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>
/// The position of a panel over the land. It stays the same whatever else changes on the screen, since a jumping panel can't be read. It changes only
/// when the panel gets a new text, or when the panel has come to hide more than before and another position is clearly better.
/// </summary>
/// <param name="leastWidth">The smallest width of the panel, in its own units, if it would hide something otherwise.</param>
/// <param name="largest">The largest scale of the panel; null if it doesn't get its scale here.</param>
internal sealed class BoardSpot(HUDScreen hud, WindowObject board, float leastWidth = 210, float? largest = null)
{
    /// <summary>How much of a fight a panel may hide, as a length: the soldiers on their road are still visible then.</summary>
    private const float Tolerance = 12;

    /// <summary>By how much another position has to be cheaper before a panel moves there that the player may be reading.</summary>
    private const float MoveCost = 400;

    /// <summary>Seconds after which a panel that hides something looks again for a better position.</summary>
    private const double Patience = 1.5;

    private readonly SeenThings things = new(hud, board);
    private (Rect place, float width, float scale)? found;
    private BoardWish wish = null!;
    private Vector2 screen;

    /// <summary>How much the panel hid at its last search for another position, and when that was.</summary>
    private float hidden;
    private double lastSearch;

    /// <summary>The areas that make the panel move if it comes to cover them, besides the edges; null for everything that is worth seeing.</summary>
    public Func<SeenThings, IEnumerable<Rect>>? keepsFree { private get; init; }

    /// <summary>
    /// Whether the player is reading the panel at this moment, for panels that fade out before they move. Only these also move to a position that
    /// merely hides less.
    /// </summary>
    public Func<bool>? isRead { private get; init; }

    public Rect place => found?.place ?? default;

    /// <summary>The largest width of the panel at this position, in its own units.</summary>
    public float width => found?.width ?? ClearPlace.MostWidth;

    public float scale => found?.scale ?? 1;

    /// <summary>Whether the panel has to move. It does so as soon as it may.</summary>
    public bool isLost { get; private set; }

    /// <summary>
    /// Whether the panel hides soldiers on their way, or the hand that shows the player where to send some. That happens only where no position was
    /// free.
    /// </summary>
    public bool hidesFight => Hides(things.FindFight());

    /// <summary>Whether a player who draws an order has reached the panel, or a building below it.</summary>
    public bool hidesAim => hud.people.Any(person => person.gesture is { } gesture
        && (place.Contains(person.hand) || (gesture is WayDrawing { target: { } target } && Hides(target))));

    public bool Hides(PointInfo point) => ClearPlace.CountHidden(place, [things.FindBuilding(point)]) > 0;

    /// <summary>Looks for a new position, for a panel with a new text.</summary>
    public void Leave()
    {
        if (found == null) return;
        (found, isLost) = (null, false);
        board.InvalidateLayout();
    }

    /// <summary>
    /// Determines the position of the panel: the one that it has, with room to grow, unless another is clearly better by now. To be called whenever
    /// the panel is arranged.
    /// </summary>
    /// <returns>The area of the panel with its current contents.</returns>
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

    /// <summary>Checks what the panel has come to cover. To be called in each frame in which the player may be reading it.</summary>
    public void Look()
    {
        if (isLost || found == null) return;
        isLost = HasBetter();
        if (isLost) board.InvalidateLayout();
    }

    /// <summary>
    /// Finds a new position. If a panel that grows with the interface would hide a building, it keeps its usual size: smaller text is better than a
    /// hidden village.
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

    /// <summary>Whether the panel has come to hide more than at its last search, and there is a clearly better position now.</summary>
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
