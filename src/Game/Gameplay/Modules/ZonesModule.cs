using KX;
using Stage.Scene;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scene.Effects;
using VL2.Managers;
using VL2.Views;
using VoronoiNS;

namespace VL2.Gameplay.Modules;

/// <summary>
/// Draws the borders of the players' territories if the setting for them is on. A player's territory is the land whose nearest building belongs to
/// that player. Captures hidden by the fog don't change the borders.
/// </summary>
public sealed class ZonesModule(Battle battle, GameplayComponent root) : ModuleBase(battle)
{
    /// <summary>The distance between a border and the edge of its territory, so that the borders of neighbours lie next to each other.</summary>
    private const float BorderOffset = 10;

    /// <summary>The limit of the outermost territories, far outside of any map.</summary>
    private static readonly Rect world = new(-9000, -9000, 18000, 18000);

    private readonly Node layer = root.layers.flat.Add(new Node { name = "borders" });

    /// <summary>The colour of each building's owner when the borders were last drawn; null while the borders are hidden.</summary>
    private readonly Color?[] drawnColors = new Color?[battle.map.points.list.Count];

    public override void Update(float deltaTime)
    {
        var isShown = UsersManager.instance.settings.drawTerritories;
        if (!HasChanged(isShown)) return;
        foreach (var borders in layer.Children) ((Borders)borders).Hide();
        if (isShown) ShowBorders();
    }

    private bool HasChanged(bool isShown)
    {
        var hasChanged = false;
        foreach (var point in battle.gameplay.points)
        {
            Color? color = isShown ? FindColor(FindOwner(point)) : null;
            hasChanged |= color != drawnColors[point.index];
            drawnColors[point.index] = color;
        }
        return hasChanged;
    }

    /// <summary>The owner as far as the player knows: the fog hides who has captured a building.</summary>
    private Player FindOwner(PointInfo point) => root.points[point.index].visual.currentVisualOwner;

    private static Color FindColor(Player owner) => owner.info.GetPalette()!.arrow.internalBorderColor;

    private void ShowBorders() => layer.Add(new Borders(root.camera.ground.land, LinesSegmentator.GetZones(FindLines()).Select(zone =>
        new BorderVisualizerComponent(root.camera.ground.land, LinesSegmentator.GetLines(zone, BorderOffset),
            FindColor(battle.players.allPlayers[zone.color])))));

    /// <summary>The edges of the areas around owned buildings, by the index of the owner.</summary>
    private OrderedDictionary<int, List<Line>> FindLines()
    {
        var lines = new OrderedDictionary<int, List<Line>>();
        foreach (var (site, cell) in GenerateVoronoiMap().generatedCells)
        {
            var owner = FindOwner(battle.gameplay.points.Find(point => point.position == site.coordinates)!);
            if (!owner.info.isNeutral) lines.GetOrCreateValue(owner.index).AddRange(cell.lines);
        }
        return lines;
    }

    private VoronoiDiagram GenerateVoronoiMap()
    {
        var positions = battle.gameplay.points.ConvertAll(point => point.position);
        return VoronoiDiagram.CreateDiagramFromVoronoiOutput(new(positions, new uint[positions.Count], world), use2DCoordsNot3D: true);
    }
}
