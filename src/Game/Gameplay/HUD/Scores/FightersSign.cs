using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>How many still fight, where nobody sees all of them.</summary>
internal sealed class FightersSign : WindowComponent
{
    private const float Side = 28;

    private readonly Battle battle;
    private readonly TextComponent count = new() { role = TextRole.Button };

    public FightersSign(Battle battle)
    {
        this.battle = battle;
        layout = new LineLayout(false, 3);
        Add(new ImageComponent { picture = "icon/helmet" }.Size(Side, Side).Align(Align.Center));
        Add(count.Align(Align.Center));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        count.SetValue(battle.players.players.Count(player => !player.values.dead));
    }
}
