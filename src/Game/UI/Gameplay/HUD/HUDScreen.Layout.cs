using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Mods;

namespace VL2.UI.Gameplay.HUD;

public sealed partial class HUDScreen
{
    /// <summary>The height of the strip at the lower edge that the battlefield leaves free.</summary>
    private const float Strip = 72;

    /// <summary>Free of the players bar.</summary>
    private const float BelowPlayers = 68;

    /// <summary>How far boards reach beyond the screen at whose edge they hang.</summary>
    private const float Hidden = 30;

    /// <summary>What special rules show below the players bar needs so much.</summary>
    private float modeHeight => gameplay.battle.HasWinMode(~ModType.Conquest) || gameplay.battle.mapHeader.suddenDeathTick > 0 ? 44 : 0;

    protected override void BuildLayout(Ui ui)
    {
        if (gameplay.battle.map.environment.enableVignette) ui.Root(new VignetteComponent());
        ui.Root(new PlayersBarComponent(gameplay.battle)).Align(Align.Center, Align.Start);
        if (gameplay.battle.setup.startParameters.manualMorale) ui.Root(new PlayerManualMoraleUpgradeComponent(actor))
            .Padding((Hidden, 8, 8, 12)).Margin((8 - Hidden, BelowPlayers, 0, Strip + Theme.smallGap)).Align(Align.Start, Align.Center);
        ui.Root(new TipStatComponent(actor)).Margin((0, 0, Theme.gap, Strip + 8)).Align(Align.End, Align.End);
        ui.Root(ui.Column(
            new ModeDisplayComponent(this),
            new SuddenDeathComponent(gameplay.battle),
            new HintComponent().Grow()))
            .Margin((Theme.gap, BelowPlayers, Theme.gap, Strip));
        ui.Root(new AttackParametersPanelComponent(gameplay)).Padding((Theme.gap, BelowPlayers, Theme.gap, Strip + Theme.smallGap));
        ui.Root(new DragTipComponent(gameplay)).Margin((0, 0, 0, Strip + Theme.smallGap)).Align(Align.Center, Align.End);
        ui.Root(new HeroSkillsComponent(this)).Padding((12, 8, 12, Hidden + 2));
        Hang(ui.Root(new MatchBoard(this)), Align.Start);
        Hang(ui.Root(new PercentChooser(this)), Align.End);
        ui.Root(new BuildingMenuComponent(this)).Margin((Theme.smallGap, Theme.smallGap, Theme.smallGap, Strip + Theme.smallGap));
        ui.Root(new CounterComponent(gameplay)).Margin((Theme.gap, Theme.gap, Theme.gap, Strip));
    }

    /// <summary>Into the strip, at one of its ends.</summary>
    private static void Hang(BoardComponent board, Align side)
        => board.Padding((12, 8, 12, Hidden + 2)).Margin((Theme.gap, 0, Theme.gap, -Hidden)).Align(side, Align.End);

    /// <summary>
    /// The skills hang beside the share of the garrison. In a narrow strip that does without its soldiers, and if there still isn't room for
    /// all, the skills hang above.
    /// </summary>
    private void PlaceSkills()
    {
        if (!skills.active) return;
        var room = size.x - board.size.x - skills.Measure(size).x - 4 * Theme.gap;
        percent.isNarrow = room < PercentChooser.FullWidth;
        var taken = percent.active ? percent.Measure(size).x + Theme.gap : 0;
        var fits = room >= taken - Theme.gap;
        Sides margin = fits ? (0, 0, taken + Theme.gap, -Hidden) : (Theme.gap, 0, 0, Strip - Hidden);
        if (skills.box.margin == margin) return;
        skills.Margin(margin).Align(fits ? Align.End : Align.Start, Align.End);
        gameplay.camera.covered = fits ? Strip : 2 * Strip;
        InvalidateLayout();
    }
}
