using Stage.Scene;
using Stage.Texts;
using VL2.Database;

namespace VL2.Gameplay.HUD;

/// <summary>Tells what is different on this map today, and once more when somebody may have forgotten it.</summary>
internal sealed class RuleNews(HUDScreen hud) : Node
{
    private const float ReadingTime = 10;

    private readonly Queue<(float time, string text)> news = new(Find(hud.gameplay.battle));

    protected override void Update(float elapsed)
    {
        if (!news.TryPeek(out var next) || hud.gameplay.battle.time.GetBattleTime() < next.time) return;
        hud.hints.AddText(Localization.Get(next.text), ReadingTime);
        news.Dequeue();
    }

    private static IEnumerable<(float time, string text)> Find(Battle battle)
    {
        var ofMap = battle.map.environment.customRulesConfig;
        CustomRulesInfo?[] rules = [battle.map.defaultCustomRules, ofMap is { enabled: true, customRules: { Length: > 0 } drawn } ? drawn[battle.values.mapCustomRulesIndex] : null];
        return from time in new[] { 1, ofMap.showMessageAfterSeconds }
               from rule in rules
               where rule is not null && !rule.keyGameplayStartHint.IsNone()
               select (time, rule.keyGameplayStartHint.ToString()!);
    }
}
