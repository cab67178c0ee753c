using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Scene.Units;

namespace VL2.Gallery.Scenes;

/// <summary>The units of all peoples, marching in all directions and falling again and again, or fighting, standing and creeping.</summary>
internal sealed class UnitsScene : Node
{
    private const float UnitSize = 150;
    private const float FallingTime = 1.5f;

    private static readonly Color grass = Color.Parse("#8fb05c");

    private readonly Swarm units;
    private readonly UnitLook[] looks;
    private readonly Color[] colors;
    private readonly bool areOnWay;
    private float time;

    private UnitsScene(Pictures pictures, bool areOnWay)
    {
        this.areOnWay = areOnWay;
        units = Add(new Swarm { scale = new(1, -1) }); // upright, as in the world of a match
        looks = [.. DatabaseManager.GetFiltered<RaceInfo>().Select(race => new UnitLook(pictures, race.unit, UnitSize))];
        colors = [.. DatabaseManager.GetFiltered<PlayerInfo>(side => !side.isNeutral).Select(side => side.palette!.flagColor)];
    }

    [GalleryScene("stage/units")]
    public static Node Open(Pictures pictures)
    {
        DatabaseManager.LoadIfNeeded();
        return new UnitsScene(pictures, areOnWay: true);
    }

    [GalleryScene("stage/units/busy")]
    public static Node OpenBusy(Pictures pictures)
    {
        DatabaseManager.LoadIfNeeded();
        return new UnitsScene(pictures, areOnWay: false);
    }

    protected override void Update(float elapsed)
    {
        time += elapsed;
        units.Clear();
        for (var row = 0; row < looks.Length; row++)
            if (areOnWay) March(row);
            else Work(row);
    }

    protected override void Draw(Painter painter) => painter.Fill(new(0, 0, parent!.size.x, parent.size.y), grass);

    private void March(int row)
    {
        for (var orientation = 0; orientation < UnitInfoAnimated.DIRECTIONS_COUNT; orientation++)
            Show(row, orientation, looks[row].March(orientation, time * 1.5f % 1, 0, weapon: orientation % 5));
        Show(row, UnitInfoAnimated.DIRECTIONS_COUNT, looks[row].Fall(time % FallingTime, toRight: false, way: row));
    }

    /// <summary>Each from behind, from the side and from the front.</summary>
    private void Work(int row)
    {
        for (var view = 0; view < 3; view++)
        {
            Show(row, view, looks[row].Stand(view * 2, time, view, weapon: 0, isFighting: true));
            Show(row, view + 3, looks[row].Stand(view * 2, time, view, weapon: 0, isFighting: false));
            Show(row, view + 6, looks[row].March(view * 2, time % 1, 0, weapon: 0, isDucked: true));
        }
    }

    private void Show(int row, int column, Quad unit)
        => units.Add(unit with
        {
            position = unit.position + new Vector2(76 + 141 * column, -155 - 175 * row),
            owner = colors[row],
            color = Color.white,
        });
}
