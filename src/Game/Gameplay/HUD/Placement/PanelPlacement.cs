using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>The position of a panel over the map. It rarely changes, because a jumping panel can't be read.</summary>
/// <param name="leastWidth">The smallest width to try for the panel, before it is scaled.</param>
/// <param name="largest">The largest scale to choose for the panel; null if this class doesn't choose it.</param>
internal sealed class PanelPlacement(HUDScreen hud, WindowObject panel, float leastWidth = 210, float? largest = null)
{
    /// <summary>How much a panel may hide without being in the way, as the square root of the hidden area.</summary>
    private const float Tolerance = 12;

    /// <summary>
    /// How much lower the cost of another position must be before the panel moves there. It is high, because the player may be reading the panel.
    /// </summary>
    private const float MoveCost = 400;

    /// <summary>Seconds that must pass before the next search for a better position, unless the panel hides more than before.</summary>
    private const double SearchInterval = 1.5;

    private readonly ProtectedAreas areas = new(hud, panel);
    private (Rect bounds, float width, float scale)? found;
    private PlacementConstraints constraints = null!;
    private Vector2 screen;

    /// <summary>How much the panel hid at the last search for a better position, and the time of that search.</summary>
    private float hidden;
    private double lastSearch;

    /// <summary>Returns the areas from which the panel moves away; null for everything that panels should not hide.</summary>
    public Func<ProtectedAreas, IEnumerable<Rect>>? findAvoidedAreas { private get; init; }

    /// <summary>
    /// Returns whether the panel has to wait before it moves to a better position, because the player may be reading it; null for a panel that never
    /// waits.
    /// </summary>
    public Func<bool>? isBeingRead { private get; init; }

    public Rect place => found?.bounds ?? default;

    /// <summary>The largest width of the panel at this position, before it is scaled.</summary>
    public float width => found?.width ?? PanelPlacer.MaxWidth;

    public float scale => found?.scale ?? 1;

    /// <summary>Whether there is a clearly better position, to which the panel hasn't moved yet.</summary>
    public bool isMisplaced { get; private set; }

    /// <summary>Whether the panel hides a road with soldiers, or the hand that shows the player what to do.</summary>
    public bool hidesFight => Hides(areas.FindFight());

    /// <summary>Whether a player presses or drags over the panel, or draws an order to a building that it hides.</summary>
    public bool hidesAim => hud.playerInputs.Any(playerInput => playerInput.gesture is { } gesture
        && (place.Contains(playerInput.hand) || (gesture is OrderGesture { target: { } target } && Hides(target))));

    public bool Hides(PointInfo point) => PanelPlacer.CountHidden(place, [areas.FindBuilding(point)]) > 0;

    /// <summary>Gives up the current position. The next call of <see cref="Keep"/> finds a new one.</summary>
    public void Leave()
    {
        if (found == null) return;
        (found, isMisplaced) = (null, false);
        panel.InvalidateLayout();
    }

    /// <summary>Updates the position of the panel, which usually stays the same. Must be called whenever the panel is arranged.</summary>
    /// <returns>The area of the panel with its current contents.</returns>
    public Rect Keep(PlacementConstraints constraints)
    {
        this.constraints = constraints;
        if (Utilities.Set(ref screen, hud.size) || found == null) Find();
        var grown = Vector2.Max(constraints.measure(width, scale), place.size);
        if (grown != place.size)
        {
            found = (Center(grown), width, scale);
            isMisplaced = isMisplaced || HasBetter();
        }
        if (isMisplaced && isBeingRead?.Invoke() != true) Find();
        return Center(constraints.measure(width, scale));
    }

    /// <summary>Checks whether there is a clearly better position. Must be called regularly while the panel is visible.</summary>
    public void Look()
    {
        if (isMisplaced || found == null) return;
        isMisplaced = HasBetter();
        if (isMisplaced) panel.InvalidateLayout();
    }

    /// <summary>
    /// Finds a new position. If a panel that grows with the interface would hide a building, it keeps its usual size, because a visible building is
    /// more important than large text.
    /// </summary>
    private void Find()
    {
        var grown = largest is { } most ? WindowSystem.GetLimitedScale(most) : 1;
        Find(grown);
        if (largest != null && grown > WindowSystem.usualScale && Hides(areas.FindBuildings())) Find(WindowSystem.usualScale);
        (hidden, lastSearch, isMisplaced) = (CountHidden(), Frame.RealTime, false);
    }

    private void Find(float scale)
    {
        var (bounds, width, _) = new PanelPlacer(hud, areas, constraints, scale).Find(leastWidth);
        found = (bounds, width, scale);
    }

    /// <summary>Whether a search finds a clearly better position; false if there is no reason to search again.</summary>
    private bool HasBetter()
    {
        var now = CountHidden();
        if (now <= hidden + 1 && (isBeingRead == null || now <= Tolerance || Frame.RealTime < lastSearch + SearchInterval)) return false;
        (hidden, lastSearch) = (now, Frame.RealTime);
        var placer = new PanelPlacer(hud, areas, constraints, scale);
        return placer.Find(leastWidth).cost + MoveCost < placer.GetCost(Center(constraints.measure(width, scale)));
    }

    private Rect Center(Vector2 size) => new(place.center.x - size.x / 2, place.y, size.x, size.y);

    private bool Hides(IEnumerable<Rect> others) => PanelPlacer.CountHidden(place, [.. others]) > Tolerance;

    private float CountHidden()
        => PanelPlacer.CountHidden(
            place, [.. areas.FindEdges(), .. findAvoidedAreas?.Invoke(areas) ?? areas.FindAll(isAiming: constraints.home != null)]);
}
