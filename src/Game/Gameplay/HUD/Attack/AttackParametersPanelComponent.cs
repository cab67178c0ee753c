using KX;
using KX.Content;
using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Managers;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>
/// While the player draws an attack order, shows who would fight whom, how strong both sides are, and a short forecast. The panel avoids covering
/// buildings, because the player may still choose another target.
/// </summary>
internal sealed class AttackParametersPanelComponent : WindowComponent
{
    /// <summary>The minimum width of the panel, and of a row with the attackers and defenders next to each other.</summary>
    private const float MinWidth = 290, WidthForBoth = 380;

    private const float LineGap = 4, SignSize = 30;

    private readonly GameplayComponent gameplay;
    private readonly PlayerInput playerInput;
    private readonly AttackPanelData[] items = DatabaseManager.GetFilteredFirst<AttackPanelInfo>()?.items ?? [];
    private readonly PanelComponent panel = new() { showOnStart = false };
    private readonly ImageComponent sign = new();
    private readonly TextComponent header = new() { role = TextRole.Heading };

    /// <summary>The longest header that can appear for the current target. It is only measured, to reserve room for it.</summary>
    private readonly TextComponent longest = new() { role = TextRole.Heading };
    private readonly AttackParametersPanelItem attackers = new(), defenders = new();
    private readonly TextComponent loss = new() { role = TextRole.Small };
    private readonly PanelPlacement placement;
    private AttackPanelData? shown;
    private (int now, int then) shownLevels;
    private bool mayLoseLevel;
    private float drawnFor;

    public AttackParametersPanelComponent(HUDScreen hud, PlayerInput playerInput)
    {
        gameplay = hud.gameplay;
        this.playerInput = playerInput;
        placement = new(hud, panel, largest: HUDScreen.MaxGrowth) { findAvoidedAreas = areas => areas.FindBuildings() };
        (panel.layout, panel.padding) = (LineLayout.Column(LineGap), (18, 8, 18, 12));
        var title = panel.Add(new Group { layout = LineLayout.Row(Theme.smallGap) }).Align(Align.Center);
        title.Add(sign.Size(SignSize, SignSize).Align(Align.Center));
        title.Add(header.Align(Align.Center));
        var sides = panel.Add(new ResponsiveRow(WidthForBoth, 28));
        sides.Add(attackers);
        sides.Add(defenders);
        panel.Add(loss.Align(Align.Center));
        Add(panel);
    }

    /// <summary>The numbers change all the time, which must not change the layout of the rest of the screen.</summary>
    protected override bool isLayoutIsland => true;

    /// <summary>Shows the panel after a short delay, so that it doesn't get in the way of quick orders.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var order = playerInput.gesture as OrderGesture;
        drawnFor = order == null ? 0 : drawnFor + elapsed;
        var isDue = drawnFor > gameplay.battle.parameters.attackPanel.delayShowAttackPanel && UsersManager.instance.settings.drawTipsVillages;
        panel.SetShown(isDue && order is { unitsCount: > 0, target: { } target } && ShowPanel(playerInput.player, order.unitsCount, target));
    }

    /// <returns>Whether there is anything to show for the attack.</returns>
    private bool ShowPanel(Player player, int unitsSent, PointInfo target)
    {
        var owner = gameplay.points[target.index].visual.currentVisualOwner;
        if (gameplay.battle.players.InAlliance(player, owner)) return false;
        var isKnown = gameplay.perception.IsCountKnown(target);
        var damage = Damage.Of(player, target, owner);
        var defense = Defense.Of(target, owner, player, isSeen: gameplay.perception.IsVisible(target));
        var targetUnits = (int)target.garrison.value;
        var context = new GameplayContext(unitsSent, targetUnits, damage.total, defense.total);
        if (FindData(context, isKnown) is not { } data) return false;
        if (data != shown) SetView(data.view);
        shown = data;
        attackers.SetInfo(player, unitsSent, "icon/sword", damage.total,
            ("icon/forge", damage.bySmithies), ("morale/star", damage.byMorale), ("icon/crown", damage.byPassiveSkills * damage.byRules));
        defenders.SetInfo(owner, isKnown ? targetUnits : null, "icon/shield", defense.total,
            ("icon/forge", defense.bySmithies), ("morale/star", defense.byMorale), ("icon/crown", defense.byPassiveSkills * defense.byRules),
            ("icon/wall", defense.byBuild));
        mayLoseLevel = WriteLoss(player, target);
        loss.active = data.mayFall && mayLoseLevel;
        if (!panel.isVisible || placement.Hides(target)) FindPosition();
        placement.Look();
        return true;
    }

    /// <summary>
    /// Writes the building's current level, and the lower level that it would have after a capture by the player. Returns false if the level wouldn't
    /// fall, or if the player doesn't see the building.
    /// </summary>
    private bool WriteLoss(Player player, PointInfo target)
    {
        var levels = (now: target.level, then: target.capture.PredictLevel(player));
        if (levels.then >= levels.now || !gameplay.perception.IsVisible(target)) return false;
        if (levels != shownLevels) loss.SetText("Attack|Loss", levels.now, levels.then);
        shownLevels = levels;
        return true;
    }

    private AttackPanelData? FindData(in GameplayContext context, bool isKnown)
    {
        foreach (var item in items)
            if (item.unknownValue != isKnown && Holds(item.conditions, context)) return item;
        return null;
    }

    private static bool Holds(AttackForecastCondition[] conditions, in GameplayContext context)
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

    private void FindPosition()
    {
        var headers = items.Where(item => item.unknownValue == shown!.unknownValue).SelectMany(item => item.view.keys!);
        longest.SetText(headers.MaxBy(key => Localization.Get(key).Length)!);
        placement.Leave();
    }

    protected override void ArrangeParts()
    {
        placement.Keep(new(MeasureMost, FindHome, subject: (playerInput.gesture as OrderGesture)?.target));
        panel.scale = Vector2.one * placement.scale;
        var wanted = Measure(placement.width, placement.scale) / placement.scale;
        panel.Arrange(new(placement.place.center.x - placement.scale * wanted.x / 2, placement.place.y, wanted.x, wanted.y));
    }

    private Vector2 FindHome(float scale)
    {
        var area = padding.Inside(rect);
        return new(area.center.x, area.yMax - Measure(0, scale).y / 2);
    }

    /// <summary>
    /// The largest size that the panel can need for the current target. Reserving it keeps the panel in place when the player changes the number of
    /// units, which also changes the text.
    /// </summary>
    private Vector2 MeasureMost(float width, float scale)
    {
        var most = Measure(width, scale) / scale;
        var beside = panel.padding.size.x + SignSize + Theme.smallGap;
        var space = new Vector2(MathF.Max(MinWidth, width) - beside, float.PositiveInfinity);
        most.x = MathF.Max(most.x, beside + MathF.Min(space.x, longest.Measure(Vector2.one * float.PositiveInfinity).x));
        most.y += MathF.Max(0, longest.Measure(space).y - header.Measure(space).y);
        if (mayLoseLevel && !loss.active) most.y += LineGap + loss.Measure(new(most.x - panel.padding.size.x, space.y)).y;
        return scale * most;
    }

    private Vector2 Measure(float width, float scale) => scale * panel.Measure(new(MathF.Max(MinWidth, width), size.y / scale));
}

/// <summary>One side of an attack: the number of units, the strength of each, and the factors of this strength.</summary>
internal sealed class AttackParametersPanelItem : WindowComponent
{
    private readonly ImageComponent unit = new();
    private readonly TextComponent totalValue = new() { role = TextRole.Number };
    private readonly StatisticComponent strength = new();
    private readonly ListComponent sources = new()
    {
        template = () => new StatisticComponent().Size(76, 26), layout = LineLayout.Row(8, Align.Center),
    };
    private (Player?, int?, decimal) shown;

    public AttackParametersPanelItem()
    {
        layout = LineLayout.Column(2);
        var row = Add(new Group { layout = LineLayout.Row(4) }).Align(Align.Center);
        row.Add(unit.Size(38, 38).Align(Align.Center));
        // The sizes are fixed, so that the panel doesn't shake when the numbers change.
        row.Add(totalValue.Size(56, 36).Align(Align.Center));
        row.Add(strength.Size(80, 30).Align(Align.Center));
        Add(sources);
    }

    /// <param name="count">The number of units; null if it is hidden from the player.</param>
    /// <param name="factors">The factors of the units' strength, each with an icon. Only factors above 1 are shown.</param>
    public void SetInfo(Player player, int? count, PictureId icon, decimal total, params ReadOnlySpan<(PictureId icon, decimal factor)> factors)
    {
        if (shown == (player, count, total)) return;
        shown = (player, count, total);
        unit.picture = player.GetSoldier().picture;
        unit.ownerColor = player.info.GetPalette()!.flagColor;
        totalValue.SetValue(count?.ToString() ?? "?");
        strength.SetPercent(icon, WholePercent.Of((float)total));
        sources.BeginLoad();
        foreach (var (source, factor) in factors)
            if (factor > 1) sources.AddItem<StatisticComponent>().SetPercent(source, WholePercent.Of((float)factor));
        sources.EndLoad();
        sources.active = sources.Count > 0 && UsersManager.instance.settings.drawTipsVillagesParameterSource;
    }
}

/// <summary>A row that becomes a column if it is narrower than the given width, or too narrow for its parts.</summary>
internal sealed class ResponsiveRow(float leastWidth, float gap) : WindowComponent
{
    private readonly LineLayout beside = LineLayout.Row(gap, Align.Center), below = LineLayout.Column(4, Align.Center);

    public override Vector2 Measure(Vector2 available)
    {
        Choose(available.x);
        return base.Measure(available);
    }

    protected override void ArrangeParts()
    {
        Choose(size.x);
        base.ArrangeParts();
    }

    private void Choose(float width)
    {
        layout = beside;
        if (width < leastWidth || base.Measure(new(float.PositiveInfinity, float.PositiveInfinity)).x > width) layout = below;
    }
}
