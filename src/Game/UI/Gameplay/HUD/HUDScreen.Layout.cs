using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Mods;

namespace VL2.UI.Gameplay.HUD;

public sealed partial class HUDScreen
{
    private const float Strip = StripComponent.Height;

    /// <summary>Free of the players bar.</summary>
    private const float BelowPlayers = 68;

    /// <summary>What special rules show below the players bar needs so much.</summary>
    private float modeHeight => gameplay.battle.HasWinMode(~ModType.Conquest) || gameplay.battle.mapHeader.suddenDeathTick > 0 ? 44 : 0;

    protected override void BuildLayout(Ui ui)
    {
        if (gameplay.battle.map.environment.enableVignette) ui.Root(new VignetteComponent());
        ui.Root(new PlayersBarComponent(gameplay.battle)).Align(Align.Center, Align.Start);
        if (gameplay.battle.setup.startParameters.manualMorale) ui.Root(new PlayerManualMoraleUpgradeComponent(actor))
            .Padding((BoardComponent.Hidden, 8, 8, 12)).Margin((8 - BoardComponent.Hidden, BelowPlayers, 0, Strip + Theme.smallGap)).Align(Align.Start, Align.Center);
        ui.Root(new TipStatComponent(actor)).Margin((0, 0, Theme.gap, Strip + 8)).Align(Align.End, Align.End);
        ui.Root(ui.Column(
            new ModeDisplayComponent(this),
            new SuddenDeathComponent(gameplay.battle),
            new HintComponent().Grow()))
            .Margin((Theme.gap, BelowPlayers, Theme.gap, Strip));
        ui.Root(new AttackParametersPanelComponent(gameplay)).Padding((Theme.gap, BelowPlayers, Theme.gap, Strip + Theme.smallGap));
        ui.Root(new DragTipComponent(gameplay)).Margin((0, 0, 0, Strip + Theme.smallGap)).Align(Align.Center, Align.End);
        ui.Root(new StripComponent(this)).Align(Align.Stretch, Align.End);
        ui.Root(new BuildingMenuComponent(this)).Margin((Theme.smallGap, Theme.smallGap, Theme.smallGap, Strip + Theme.smallGap));
        ui.Root(new CounterComponent(gameplay)).Margin((Theme.gap, Theme.gap, Theme.gap, Strip));
    }
}
