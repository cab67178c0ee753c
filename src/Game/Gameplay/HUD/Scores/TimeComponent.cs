using Stage.Sounds;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>The clock of a timed match, and how many buildings each side has. The single leader gives the clock its colour.</summary>
internal sealed class TimeComponent : ScorePanelComponent
{
    private const float HintTime = 3;

    private readonly HUDScreen hud;
    private readonly ClockComponent clock;
    private int phase = -1;

    public TimeComponent(HUDScreen hud) : this(hud, new ClockComponent(hud.gameplay.battle)) { }

    private TimeComponent(HUDScreen hud, ClockComponent clock) : base(hud.gameplay.battle, clock) => (this.hud, this.clock) = (hud, clock);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        clock.background = leader?[0].info.GetPalette()!.flagColor;
        var current = battle.gameMod.values.timeIndex;
        if (current > phase) SayFaster();
        phase = current;
    }

    private void SayFaster()
    {
        hud.hints.AddText("HUD|Hints|Timed|Faster", HintTime);
        Sound.Play("match/faster");
    }

    protected override bool IsLeading(Player[] side, int score) => side == leader;
}
