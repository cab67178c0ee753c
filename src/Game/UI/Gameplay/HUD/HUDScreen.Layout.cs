/*
 * Builds the parts of the HUD and keeps most of them clear of the players bar above and the strip
 * below. The order matters: belowPlayers is set right after the players bar is made, and the
 * margins that follow read it. The screen must have its gameplay by then, as nearly every part is
 * made from it or its battle.
 */
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Mods;

namespace VL2.UI.Gameplay.HUD;

public sealed partial class HUDScreen
{
    private const float Strip = StripComponent.Height;

    /// <summary>The battlefield reaches up to here, unless special rules show something below the players bar.</summary>
    private const float Top = 24;

    /// <summary>Free of the players bar.</summary>
    private float belowPlayers;

    /// <summary>
    /// The mask holds all bits but those of Conquest. A sudden death tick above 0 is enough by
    /// itself.
    /// </summary>
    private bool hasSpecialRules => gameplay.battle.HasWinMode(~ModType.Conquest) || gameplay.battle.mapHeader.suddenDeathTick > 0;

    protected override void BuildLayout(Ui ui)
    {
        if (gameplay.battle.map.environment.enableVignette) ui.Root(new VignetteComponent());
        var players = ui.Root(new PlayersBarComponent(gameplay.battle)).Align(Align.Center, Align.Start);
        belowPlayers = players.showsSkills ? 88 : 68;
        // The left margin is smaller by Hidden and the left padding gives it back, so the content
        // still begins 8 from the screen's edge while the board reaches further left.
        if (gameplay.battle.setup.startParameters.manualMorale) ui.Root(new PlayerManualMoraleUpgradeComponent(actor))
            .Padding((BoardComponent.Hidden, 8, 8, 12)).Margin((8 - BoardComponent.Hidden, belowPlayers, 0, Strip + Theme.smallGap)).Align(Align.Start, Align.Center);
        ui.Root(new TipStatComponent(actor)).Margin((0, 0, Theme.gap, Strip + 8)).Align(Align.End, Align.End);
        ui.Root(ui.Column(
            new ModeDisplayComponent(this),
            new SuddenDeathComponent(gameplay.battle),
            new HintComponent().Grow()))
            .Margin((Theme.gap, belowPlayers, Theme.gap, Strip));
        ui.Root(new AttackParametersPanelComponent(gameplay)).Padding((Theme.gap, belowPlayers, Theme.gap, Strip + Theme.smallGap));
        ui.Root(new DragTipComponent(gameplay)).Margin((0, 0, 0, Strip + Theme.smallGap)).Align(Align.Center, Align.End);
        ui.Root(new StripComponent(this)).Align(Align.Stretch, Align.End);
        ui.Root(new BuildingMenuComponent(this)).Margin((Theme.smallGap, Theme.smallGap, Theme.smallGap, Strip + Theme.smallGap));
        ui.Root(new CounterComponent(gameplay)).Margin((Theme.gap, Theme.gap, Theme.gap, Strip));
    }
}
