using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>The clock of a timed match, and how many buildings each side has. The single leader gives the clock its colour.</summary>
internal sealed class TimeComponent : ScorePanelComponent
{
    private const float HintTime = 3, LastMinute = 60, RuleWidth = 150;

    private readonly HUDScreen hud;
    private readonly ClockComponent clock;

    /// <summary>In a tournament a few buildings more aren't enough. Whoever is ahead has to know that while there is time.</summary>
    private readonly TextComponent rule = new() { role = TextRole.Small, maxLines = 2, bestFit = true, active = false };
    private int phase = -1;

    public TimeComponent(HUDScreen hud) : this(hud, new ClockComponent(hud.gameplay.battle)) { }

    private TimeComponent(HUDScreen hud, ClockComponent clock) : base(hud.gameplay.battle, clock)
    {
        (this.hud, this.clock) = (hud, clock);
        Add(rule.Width(RuleWidth).Align(Align.Center)).SetText("HUD|Timed|Twice");
    }

    protected override float lead => battle.parameters.common.timeModLead;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        clock.background = leader?[0].info.GetPalette()!.flagColor;
        rule.active = lead > 1 && battle.gameMod.values.cooldown is > 0 and <= LastMinute;
        var current = battle.gameMod.values.timeIndex;
        if (current > phase) SayFaster(battle.parameters.common.timeModParameters.items![current].speed);
        phase = current;
    }

    private void SayFaster(float speed)
    {
        hud.hints.AddText("HUD|Hints|Timed|Faster", HintTime, values: [ClockComponent.Write(speed)]);
        Sound.Play("match/faster");
    }

    protected override bool IsLeading(Player[] side, int score) => side == leader;
}
