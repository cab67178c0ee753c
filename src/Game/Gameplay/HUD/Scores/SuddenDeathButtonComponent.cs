using Stage.Windows.Components;
using VL2.Database;

namespace VL2.Gameplay.HUD;

/// <summary>Reminds of the special rule that has come because the match lasts too long. A press explains it.</summary>
public sealed class SuddenDeathButtonComponent : ButtonComponent
{
    private const float HintTime = 6;

    private readonly HUDScreen hud;
    private int hint;

    public SuddenDeathButtonComponent(HUDScreen hud)
    {
        (this.hud, skipsNavigation) = (hud, true);
        SetCallback(Explain);
    }

    private CustomRulesInfo? rules => hud.gameplay.battle.suddenDeathModule is { areRulesInForce: true } module ? module.rules : null;

    /// <summary>It is there as long as the rule counts, and says at once what it is: who has looked at the battle has missed the wheel.</summary>
    public void Follow()
    {
        if (active == (rules != null)) return;
        active = rules != null;
        if (rules == null) return;
        SetIcon(rules.GetIconResource(IconSize.Normal));
        motion.Hop();
        Explain();
    }

    private void Explain()
    {
        if (rules != null && !hud.hints.SetTimeLeft(hint, HintTime)) hint = hud.hints.AddText(rules.Describe(), HintTime);
    }
}
