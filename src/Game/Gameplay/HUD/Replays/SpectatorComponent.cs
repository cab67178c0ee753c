using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Gameplay.HUD;

/// <summary>Shows how long a watched live match has lasted, and next to it the time until sudden death or the end.</summary>
internal sealed class SpectatorComponent : WindowComponent
{
    private const float ClockSize = 30;

    private readonly Battle battle;
    private readonly MatchTimeComponent timer, timeLeft;
    private readonly Group playersClock;

    public SpectatorComponent(Battle battle)
    {
        this.battle = battle;
        layout = LineLayout.Row(Theme.smallGap);
        timer = AddPart(new MatchTimeComponent());
        playersClock = Add(new Group { layout = LineLayout.Row(0) });
        playersClock.Add(new ImageComponent { picture = "icon/clock" }.Size(ClockSize, ClockSize).Align(Align.Center));
        timeLeft = playersClock.Add(new MatchTimeComponent());
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        timer.SetValue((int)battle.time.GetBattleTime());
        var left = (int)MathF.Ceiling(battle.suddenDeathModule?.GetTime() ?? -1);
        playersClock.active = left >= 0 && !battle.HasWinMode(ModType.TimeMod); // a timed match has another clock
        if (left >= 0) timeLeft.SetValue(left);
    }
}
