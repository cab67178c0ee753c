using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>A match in which many signs are shown at buildings: available upgrades, a current upgrade, and approaching enemies.</summary>
internal sealed class BuildingIconsScene(GameplayComponent gameplay) : Node
{
    private const int Upgraded = 5, Attacked = 4;

    private bool isOrdered;

    [GalleryScene("battle/buildings")]
    public static Node Open(Pictures pictures)
    {
        var setup = MatchScenes.Prepare();
        foreach (var (index, point) in setup.map.points.list.Index())
        {
            if (index != 1) point.startOwner = setup.mapHeader.players![index < 6 ? 0 : 1].player;
            (point.startLevel, point.values) = (1 + index % 4, [new() { startValue = 4 + index * 7 }]);
        }
        return new BuildingIconsScene(MatchScenes.Show(pictures, setup));
    }

    protected override void Update(float elapsed)
    {
        var battle = gameplay.battle;
        if (isOrdered || battle.status != VL2.Gameplay.Battle.Status.Started) return;
        isOrdered = true;
        var (points, players) = (battle.gameplay.points, battle.players.players);
        players[0].UpgradeBuildings([points[Upgraded]], InputAction.UpgradeToNextLevel);
        players[1].MoveUnits([points[8], points[11]], points[Attacked], 1);
    }
}
