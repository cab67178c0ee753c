using Stage.Scene;
using VL2.Gameplay.Story;

namespace VL2.Gameplay.HUD;

/// <summary>Tells once more what is different on this map today, when somebody may have forgotten it.</summary>
internal sealed class RuleNews(HUDScreen hud) : Node
{
    private const float ReadingTime = 10;

    protected override void Update(float elapsed)
    {
        var battle = hud.gameplay.battle;
        if (battle.time.GetBattleTime() < battle.map.environment.customRulesConfig.showMessageAfterSeconds) return;
        foreach (var rule in BattleGoal.FindForAll(battle)) hud.hints.AddText(rule.write(), ReadingTime);
        Destroy();
    }
}
