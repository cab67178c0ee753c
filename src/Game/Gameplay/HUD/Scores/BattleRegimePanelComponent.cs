using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>How long each side must still hold the throne. Whoever sits there is larger.</summary>
internal sealed class BattleRegimePanelComponent(Battle battle)
    : ScorePanelComponent(battle, new ImageComponent { picture = "icon/crown" }.Size(34, 34))
{
    /// <summary>All of a team have the same.</summary>
    protected override int GetScore(Player[] side) => (int)side[0].kingOfTheHillScore;

    protected override bool IsLeading(Player[] side, int score)
    {
        foreach (var point in battle.gameplay.points)
            if (point.modeType == PointInfo.Type.KingOfTheHill && battle.players.InAlliance(point.owner, side[0])) return true;
        return false;
    }
}
