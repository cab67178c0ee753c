using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Map.TutorialActions;

namespace VL2.Gameplay.HUD;

/// <summary>
/// The boards over the lower edge of the screen. Where there isn't room for all of them the soldiers go first, and then everything gets smaller.
/// </summary>
internal sealed class StripComponent : WindowComponent
{
    private const float UsualHeight = 72;

    private readonly HUDScreen hud;
    private readonly MatchBoard board;

    // None where people only watch.
    private readonly HeroSkillsComponent? skills;
    private readonly PercentChooser? percent;

    /// <summary>The board of somebody who looks on; none where only few fight. It takes the place of what the beaten don't need any more.</summary>
    public LookOnComponent? lookOn { get; }

    public StripComponent(HUDScreen hud)
    {
        this.hud = hud;
        (layout, padding, box.largest) = (LineLayout.Row(Theme.gap), (Theme.gap, 0), 1);
        board = Hang(new MatchBoard(hud));
        Add<WindowComponent>(hud.controls != null ? new PadHints(hud.controls, Align.Center, Align.End) : new Group()).Grow().Align(Align.Stretch);
        if (hud.controls is not { } controls) return;
        skills = Hang(new HeroSkillsComponent(hud, controls));
        percent = Hang(new PercentChooser(controls));
        if (hud.gameplay.battle.battleRoyal != null) lookOn = Hang(new LookOnComponent(hud.gameplay));
    }

    /// <summary>
    /// The height that the battlefield leaves free below. The boards over the land don't grow with the interface, so the battlefield keeps its place.
    /// </summary>
    public static float Height => UsualHeight * WindowSystem.usualScale;

    /// <summary>A skill in hand can't be cast between the boards: there the player puts it away.</summary>
    public override bool takesPointer => hud.controls?.skills.aim != null;

    public override bool OnPointerDown(PointerEvent press) => hud.controls?.skills.PutSkillAway() == true;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        // here is the way out for whoever has only a mouse, and on the map of a stranger a lesson may never end
        board.ShowParts(hasClock: !hud.IsHidden(InterfaceParts.Clock) || hud.gameplay.battle.mapHeader.pack != null);
        skills?.ShowParts();
        var isBeaten = hud.controls?.player.values.dead == true;
        if (skills != null) skills.active &= !isBeaten && !hud.IsHidden(InterfaceParts.Skills);
        if (percent != null)
            percent.active = !isBeaten && !hud.gameplay.battle.ContainsFlag(BattleFlags.NoPercentChooser) && !hud.IsHidden(InterfaceParts.Share);
    }

    private T Hang<T>(T board) where T : HangingBoardComponent
        => Add(board.Padding((12, 8, 12, HangingBoardComponent.Hidden + 2)).Margin((0, 0, 0, -HangingBoardComponent.Hidden)).Align(Align.End));

    protected override float FindScale(float room)
    {
        var most = base.FindScale(room);
        var others = padding.width + FindWidth(board) + FindWidth(skills) + FindWidth(lookOn);
        if (percent != null) percent.isNarrow = room / most - others < PercentChooser.FullWidth;
        return MathF.Min(most, room / (others + FindWidth(percent)));
    }

    private static float FindWidth(HangingBoardComponent? board)
        => board is { active: true } ? board.Measure(Vector2.one * float.PositiveInfinity).x + Theme.gap : 0;
}
