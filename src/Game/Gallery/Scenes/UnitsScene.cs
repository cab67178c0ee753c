/*
 * Shows every unit look in a grid with a row for each race and a block of nine columns for each
 * look. The constructor loads the looks and the colours once; Update then advances the time,
 * empties the sprite batch and fills it again with the frames for that moment. Whether March or
 * Work chooses the frames is fixed when the scene is opened. Both hand their quads to Show, which
 * moves them to their cell and colours them.
 */
using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Scene.Units;

namespace VL2.Gallery.Scenes;

/// <summary>
/// The soldiers of all peoples in all their looks, with one row for each people. One scene shows them marching and falling, the other fighting,
/// standing and creeping.
/// </summary>
internal sealed class UnitsScene : Node
{
    private const float UnitSize = 92, Width = 70, Height = 175;
    /// <summary>
    /// The width of one look's block. Work fills it with three poses in three views; March needs
    /// one column for each direction and one more for the falling soldier.
    /// </summary>
    private const int Columns = 9;
    private const float FallingTime = 1.5f;

    private readonly SpriteBatch units;
    /// <summary>
    /// The people is the row, and the column is where the look's block begins: 0 for the first look
    /// of a race, 9 for the second.
    /// </summary>
    private readonly (UnitLook look, int people, int column)[] looks;
    private readonly Color[] colors;
    private readonly bool areOnWay;
    private float time;

    private UnitsScene(Pictures pictures, bool areOnWay)
    {
        this.areOnWay = areOnWay;
        units = Add(new SpriteBatch { scale = new(1, -1) }); // flipped, because in a match the y axis points upwards
        looks =
        [
            .. from race in DatabaseManager.GetFiltered<RaceInfo>().Index()
               from unit in FindLooks(race.Item).Index()
               select (new UnitLook(pictures, unit.Item, UnitSize), race.Index, unit.Index * Columns),
        ];
        // Show indexes this list by row, so there must be at least as many players that aren't
        // neutral as races.
        colors = [.. DatabaseManager.GetFiltered<PlayerInfo>(side => !side.isNeutral).Select(side => side.palette!.flagColor)];
    }

    [GalleryScene("stage/units")]
    public static Node Open(Pictures pictures) => new UnitsScene(pictures, areOnWay: true);

    [GalleryScene("stage/units/busy")]
    public static Node OpenBusy(Pictures pictures) => new UnitsScene(pictures, areOnWay: false);

    protected override void Update(float elapsed)
    {
        time += elapsed;
        // The batch keeps its quads between frames, so without this the old poses would pile up
        // under the new ones.
        units.Clear();
        foreach (var (look, people, column) in looks)
            if (areOnWay) March(look, people, column);
            else Work(look, people, column);
    }

    protected override void Draw(Painter painter) => painter.Fill(new(0, 0, parent!.size.x, parent.size.y), SceneBackground.grass);

    /// <summary>
    /// The race's basic unit comes first, followed by its skins. A race without a list of skins
    /// yields just the basic unit.
    /// </summary>
    private static IEnumerable<UnitInfo> FindLooks(RaceInfo race)
        => (race.skinsInfo!.items ?? []).Select(item => item.header!.data!.unit!).Prepend(race.unit);

    private void March(UnitLook look, int people, int column)
    {
        // The phase runs from 0 to 1 in two thirds of a second: at time 1 it is 0.5. The weapon
        // changes with the direction, so one row shows several.
        for (var orientation = 0; orientation < UnitInfoAnimated.DIRECTIONS_COUNT; orientation++)
            Show(people, column + orientation, look.GetMarchingFrame(orientation, time * 1.5f % 1, 0, weapon: orientation % 5));
        Show(people, column + UnitInfoAnimated.DIRECTIONS_COUNT, look.GetFallingFrame(time % FallingTime, toRight: false, way: people));
    }

    /// <summary>Shows a look fighting, standing and creeping, each from behind, from the side and from the front.</summary>
    private void Work(UnitLook look, int people, int column)
    {
        for (var view = 0; view < 3; view++)
        {
            // Doubling the view picks the orientations 0, 2 and 4.
            Show(people, column + view, look.GetStandingFrame(view * 2, time, view, weapon: 0, isFighting: true));
            Show(people, column + view + 3, look.GetStandingFrame(view * 2, time, view, weapon: 0, isFighting: false));
            Show(people, column + view + 6, look.GetMarchingFrame(view * 2, time % 1, 0, weapon: 0, isDucked: true));
        }
    }

    /// <summary>
    /// Row 0, column 0 gives the offset (42, -140). The y is negative because the batch is flipped,
    /// so rows grow downwards on the screen. The unit's own position is kept as an offset within
    /// the cell.
    /// </summary>
    private void Show(int people, int column, Quad unit)
        => units.Add(unit with
        {
            position = unit.position + new Vector2((column + 0.6f) * Width, -(people + 0.8f) * Height),
            owner = colors[people],
            color = Color.white,
        });
}
