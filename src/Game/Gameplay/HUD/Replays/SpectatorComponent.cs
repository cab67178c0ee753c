using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>Tells how long a match of others has lasted that somebody watches while it goes on.</summary>
internal sealed class SpectatorComponent : WindowComponent
{
    private readonly Battle battle;
    private readonly TimeOfMatch timer;

    public SpectatorComponent(Battle battle)
    {
        this.battle = battle;
        layout = StackLayout.instance;
        timer = AddPart(new TimeOfMatch());
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        timer.SetValue((int)battle.time.GetBattleTime());
    }
}
