using KX.Content;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers;

namespace VL2.Gameplay.HUD;

/// <summary>Warns as long as an opponent has enough soldiers on their way to win by the one building that decides.</summary>
internal sealed class TakeOneHintElement(HUDScreen hud) : IGameModeHintElement
{
    /// <summary>Armies come in waves. Between two of them the warning doesn't go.</summary>
    private const float WarningTime = 2;

    private static readonly SoundId alarm = "march/threat";

    private readonly PointInfo[] deciding = [.. hud.gameplay.battle.gameplay.points.Where(point => point.isDeciding)];
    private int warning;

    public void Update()
    {
        if (hud.gameplay.battle.isOver || FindThreat() is not { } enemy || hud.hints.SetTimeLeft(warning, WarningTime)) return;
        warning = hud.hints.AddText("HUD|Hints|TakeOne|Warning", WarningTime, about: enemy, values: [enemy.GetName()]);
        AudioManager.Play(alarm, enemy);
    }

    private Player? FindThreat()
    {
        var battle = hud.gameplay.battle;
        foreach (var point in deciding)
            foreach (var player in battle.players.players)
                if (!battle.players.InAllianceWithAnyLocalPlayer(player, includeSpectators: false) && hud.gameplay.perception.IsCountKnown(point)
                    && CountComing(player, point) > point.garrison.value) return player;
        return null;
    }

    /// <summary>Those whom people here can see.</summary>
    private int CountComing(Player player, PointInfo point)
    {
        var count = 0;
        foreach (var group in hud.gameplay.battle.units.groups)
            if (group.owner == player && group.toPoint == point && hud.gameplay.perception.IsVisible(group)) count += group.countWithoutDead;
        return count;
    }
}
