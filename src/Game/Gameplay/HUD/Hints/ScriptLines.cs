using Stage.Scene;
using VL2.Database.AI.Actions;

namespace VL2.Gameplay.HUD;

/// <summary>Shows what the script of a map tells, as soon as it has come so far.</summary>
internal sealed class ScriptLines(HUDScreen hud) : Node
{
    /// <summary>How often each line has been there. A match that goes back in time repeats none.</summary>
    private readonly Dictionary<ActionSay, int> shown = [];

    protected override void Update(float elapsed)
    {
        foreach (var (line, times) in hud.gameplay.battle.triggers.said)
        {
            if (times <= shown.GetValueOrDefault(line)) continue;
            shown[line] = times;
            hud.hints.AddText(line.text.ToString(), line.seconds);
        }
    }
}
