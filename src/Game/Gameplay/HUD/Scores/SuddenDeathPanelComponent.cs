using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>
/// How many buildings each side has, once sudden death counts them, and from the start on maps where it comes early. A press explains that.
/// </summary>
internal sealed class SuddenDeathPanelComponent(HUDScreen hud)
    : ScorePanelComponent(hud.gameplay.battle, new ImageComponent { picture = "icon/home" }.Size(34, 34))
{
    private const float HintTime = 5;

    private int hint;

    public override bool takesPointer => true;

    public override bool OnPointerDown(PointerEvent press)
    {
        if (!hud.hints.SetTimeLeft(hint, HintTime)) hint = hud.hints.AddText("SuddenDeath|Hint", HintTime);
        return true;
    }

    protected override bool IsLeading(Player[] side, int score) => score == highest;
}
