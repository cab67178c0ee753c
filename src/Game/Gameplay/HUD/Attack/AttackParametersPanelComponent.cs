using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Managers;

namespace VL2.Gameplay.HUD;

/// <summary>
/// While the player draws an order against others: who would fight whom, how well, and in a few words how it would end. The board
/// stands at the lower edge, or at the upper one while the player aims at something below.
/// </summary>
internal sealed class AttackParametersPanelComponent : WindowComponent
{
    private readonly GameplayComponent gameplay;
    private readonly PlayerInput controls;
    private readonly AttackPanelData[] items = DatabaseManager.GetFilteredFirst<AttackPanelInfo>()?.items ?? [];
    private readonly PanelComponent board = new() { showOnStart = false };
    private readonly ImageComponent sign = new();
    private readonly TextComponent header = new() { role = TextRole.Heading };
    private readonly AttackParametersPanelItem attackers = new(), defenders = new();
    private AttackPanelData? shown;
    private float drawnFor;

    public AttackParametersPanelComponent(GameplayComponent gameplay, PlayerInput controls)
    {
        (this.gameplay, this.controls) = (gameplay, controls);
        (board.layout, board.padding) = (new LineLayout(true, 4), (18, 8, 18, 12));
        var title = board.Add(new Group { layout = new LineLayout(false, Theme.smallGap) }).Align(Align.Center);
        title.Add(sign.Size(30, 30).Align(Align.Center));
        title.Add(header.Align(Align.Center));
        board.Add(new Group { layout = new LineLayout(false, 28, Align.Center) });
        board.Children[^1].Add(attackers);
        board.Children[^1].Add(defenders);
        Add(board.Align(Align.Center, Align.End));
    }

    /// <summary>Its numbers change all the time, and the rest of the screen doesn't care.</summary>
    protected override bool isLayoutIsland => true;

    /// <summary>Whoever sends units without a second thought isn't bothered with it.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var way = controls.gesture as WayDrawing;
        drawnFor = way == null ? 0 : drawnFor + elapsed;
        var isAsked = drawnFor > gameplay.battle.parameters.attackPanel.delayShowAttackPanel && UsersManager.instance.settings.drawTipsVillages;
        board.SetShown(isAsked && way is { unitsCount: > 0, target: { } target } && ShowPanel(controls.player, way.unitsCount, target));
    }

    /// <returns>Whether there is anything to say.</returns>
    private bool ShowPanel(Player player, int unitsSent, PointInfo target)
    {
        if (gameplay.battle.players.InAlliance(player, target.owner)) return false;
        var isKnown = gameplay.perception.IsCountKnown(target);
        var (damage, defense, targetUnits) = (Damage.Of(player, target), Defense.Of(target, player), (int)target.garrison.value);
        var context = new GameplayContext(unitsSent, targetUnits, damage.total, defense.total);
        if (FindData(context, isKnown) is not { } data) return false;
        if (data != shown) SetView(data.view);
        shown = data;
        attackers.SetInfo(player, unitsSent, "icon/sword", damage.total,
            ("icon/forge", damage.bySmithies), ("morale/star", damage.byMorale), ("icon/crown", damage.byPassiveSkills * damage.byRules));
        defenders.SetInfo(target.owner, isKnown ? targetUnits : null, "icon/shield", defense.total,
            ("icon/forge", defense.bySmithies), ("morale/star", defense.byMorale), ("icon/crown", defense.byPassiveSkills * defense.byRules),
            ("icon/wall", defense.byBuild));
        MoveAwayFrom(target);
        return true;
    }

    private AttackPanelData? FindData(in GameplayContext context, bool isKnown)
    {
        foreach (var item in items)
            if (item.unknownValue != isKnown && Holds(item.conditions, context)) return item;
        return null;
    }

    private static bool Holds(GameplayCondition[] conditions, in GameplayContext context)
    {
        foreach (var condition in conditions)
            if (!condition.IsValid(context)) return false;
        return true;
    }

    private void SetView(in AttackPanelData.ViewContent view)
    {
        header.SetText(view.keys![GlobalRandom.Range(0, view.keys.Length)]);
        header.color = view.textColor;
        sign.picture = view.resultSign;
        sign.active = !view.resultSign.isEmpty;
    }

    private void MoveAwayFrom(PointInfo target)
    {
        var side = gameplay.camera.WorldToScreen(target.position).y > gameplay.size.y * 0.6f ? Align.Start : Align.End;
        if (board.box.vertical == side) return;
        board.box.vertical = side;
        InvalidateLayout();
    }
}
