using Stage.Scene;
using Stage.Texts;
using VL2.Database.AI.Actions;

namespace VL2.Gameplay.HUD;

/// <summary>Shows what the script of a map tells, as soon as it has come so far.</summary>
internal sealed class ScriptLines(HUDScreen hud) : Node
{
    private readonly HashSet<ActionSay> shown = [];

    protected override void Update(float elapsed)
    {
        foreach (var line in hud.gameplay.battle.triggers.said)
            if (shown.Add(line)) hud.hints.AddText(Localization.Get(line.text.ToString()), line.seconds);
    }
}
