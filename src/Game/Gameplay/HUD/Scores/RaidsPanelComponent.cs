using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Environment;

namespace VL2.Gameplay.HUD;

/// <summary>How many of the armies have set out against which one has to hold out.</summary>
internal sealed class RaidsPanelComponent : PanelComponent
{
    private readonly OutmapUnitsHandler outside;
    private readonly TextComponent count = new() { role = TextRole.Button };

    public RaidsPanelComponent(Battle battle) : base(PanelKind.Wood)
    {
        outside = battle.environment.outmapUnits;
        (layout, padding) = (new LineLayout(false, Theme.smallGap), (12, 3, 16, 9));
        Add(new ImageComponent { picture = "sign/raid" }.Size(34, 34).Align(Align.Center));
        Add(count.MinWidth(64).Align(Align.Center));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        count.SetValue($"{outside.values.nextMove} / {outside.moves.Length}");
    }
}
