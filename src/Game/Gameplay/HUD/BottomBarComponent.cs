using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Map.TutorialActions;

namespace VL2.Gameplay.HUD;

/// <summary>The row of panels at the bottom of the screen. If it is too wide, it is scaled down.</summary>
internal sealed class BottomBarComponent : WindowComponent
{
    private const float UsualHeight = 72;

    private readonly HUDScreen hud;
    private readonly MatchStatusPanel panel;

    // Null if nobody at this machine can give orders.
    private readonly HeroSkillsComponent? skills;
    private readonly PercentChooser? percent;

    /// <summary>
    /// The panel for a defeated player who watches the others; null outside of a battle royale, or if nobody at this machine can give orders.
    /// </summary>
    public WatchAfterDefeatComponent? defeatedPanel { get; }

    public BottomBarComponent(HUDScreen hud)
    {
        this.hud = hud;
        (layout, padding, box.largest) = (LineLayout.Row(Theme.gap), (Theme.gap, 0), 1);
        panel = Hang(new MatchStatusPanel(hud));
        Add<WindowComponent>(hud.playerInput != null ? new GamepadPromptsComponent(hud.playerInput, Align.Center, Align.End) : new Group())
            .Grow().Align(Align.Stretch);
        if (hud.playerInput is not { } playerInput) return;
        skills = Hang(new HeroSkillsComponent(hud, playerInput));
        percent = Hang(new PercentChooser(playerInput));
        if (hud.gameplay.battle.battleRoyal != null) defeatedPanel = Hang(new WatchAfterDefeatComponent(hud.gameplay));
    }

    /// <summary>The height of the strip at the edge of the screen that the map leaves free for panels. It doesn't grow with the interface.</summary>
    public static float Height => UsualHeight * WindowSystem.usualScale;

    /// <summary>True while a card is selected, because a click between the panels deselects the card.</summary>
    public override bool takesPointer => hud.playerInput?.skills.aim != null;

    public override bool OnPointerDown(PointerEvent press) => hud.playerInput?.skills.DeselectCard() == true;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        // On maps made by players, a lesson can't hide the clock, because the lesson may never end.
        panel.ShowParts(hasClock: !hud.IsHidden(InterfaceParts.Clock) || hud.gameplay.battle.mapHeader.pack != null);
        skills?.ShowParts();
        var isBeaten = hud.playerInput?.player.values.dead == true;
        if (skills != null) skills.active &= !isBeaten && !hud.IsHidden(InterfaceParts.Skills);
        if (percent != null)
            percent.active = !isBeaten && !hud.gameplay.battle.ContainsFlag(BattleFlags.NoPercentChooser) && !hud.IsHidden(InterfaceParts.Share);
    }

    private T Hang<T>(T board) where T : WoodenPanelComponent
        => Add(board.Padding((12, 8, 12, WoodenPanelComponent.Hidden + 2)).Margin((0, 0, 0, -WoodenPanelComponent.Hidden)).Align(Align.End));

    protected override float FindScale(float space)
    {
        var most = base.FindScale(space);
        var others = padding.width + FindWidth(panel) + FindWidth(skills) + FindWidth(defeatedPanel);
        if (percent != null) percent.isNarrow = space / most - others < PercentChooser.FullWidth;
        return MathF.Min(most, space / (others + FindWidth(percent)));
    }

    private static float FindWidth(WoodenPanelComponent? panel)
        => panel is { active: true } ? panel.Measure(Vector2.one * float.PositiveInfinity).x + Theme.gap : 0;
}
