/*
 * Watches one building and reports news about it on a panel above its roof. Each frame
 * TipsComponent compares a snapshot of owner, building and upgrade flag with the previous one, and
 * a change may schedule a callback that runs after a short delay. The callback creates its panel
 * on first use, reuses it later, and passes it the values to show. The panels share a base class
 * that sizes, times and places them: a subclass fills in its contents first and then calls Appear,
 * which measures them.
 */
using KX;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scene;
using VL2.Managers;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Shows over the roof of the player's building what has just happened there: how many soldiers an upgrade has cost, or what an additional forge does
/// for the whole army.
/// </summary>
internal sealed class TipsComponent(GameplayComponent root, Point point) : Node
{
    /// <summary>Seconds between an event and the panel that reports it.</summary>
    private const float Delay = 1;

    /// <summary>
    /// Both the snapshot and the callbacks read from this object, so it has to stay the same for
    /// the life of the node.
    /// </summary>
    private readonly PointInfo info = point.info;
    private TipUpgradeCostComponent? cloud;
    private TipSmithyItemComponent? weapons;
    /// <summary>
    /// Starts as the state at construction, so what already stands there is not reported as news.
    /// </summary>
    private (Player owner, int building, bool isUpgraded) seen = Look(point.info);
    /// <summary>
    /// The report that waits for its delay to end; null if nothing is waiting.
    /// </summary>
    private Action? next;
    private float delay;

    /// <summary>The area of the panel that is currently shown; null if there is none.</summary>
    public Rect? board => weapons?.board ?? cloud?.board;

    /// <summary>
    /// Checked when a change is noticed, not when the panel appears a second later.
    /// </summary>
    private bool isAllowed
        => info.owner.isLocalNotBot && !root.isWatched && root.battle.status == Battle.Status.Started
        && UsersManager.instance.settings.drawTipsVillages;

    protected override void Update(float elapsed)
    {
        var now = Look(info);
        // Any change replaces the waiting report and restarts the delay, even if it brings no news
        // itself: FindNews then returns null and the older report is dropped.
        if (now != seen)
        {
            (next, delay) = (FindNews(now), Delay);
            // The forge panel describes the army of the owner it was shown for, so it is wrong as
            // soon as the building changes hands.
            if (now.owner != seen.owner) weapons?.Remove();
            // Has to follow FindNews, which compares the new state with the old one in this field.
            seen = now;
        }
        delay -= elapsed;
        if (next == null || delay > 0) return;
        next();
        next = null;
    }

    private static (Player owner, int building, bool isUpgraded) Look(PointInfo info)
        => (info.owner, info.baseModule.values.building, info.upgradeData.upgrading);

    /// <summary>
    /// Picks the report for a change from the seen state to this one, or null if there is nothing
    /// to tell. The start of an upgrade comes first, so a forge that begins an upgrade reports the
    /// cost.
    /// </summary>
    private Action? FindNews((Player owner, int building, bool isUpgraded) now)
    {
        if (!isAllowed) return null;
        if (now.isUpgraded && !seen.isUpgraded)
        {
            // Read now and kept by the callback, which runs only after the delay.
            var cost = info.upgradeData.cost;
            return cost == 0 ? null : () => (cloud ??= Add(new TipUpgradeCostComponent(root, point))).ShowUnits(info.owner, cost);
        }
        // If only the upgrade flag has changed, as at the end of an upgrade, a forge has no news.
        // It needs a new owner or another building value.
        if (info.type != PointInfo.Type.Smithy || (now.owner, now.building) == (seen.owner, seen.building)) return null;
        return () => (weapons ??= Add(new TipSmithyItemComponent(root, point))).ShowWeapons(info.owner);
    }
}

/// <summary>A small panel that is shown over the roof of a building for a moment.</summary>
internal abstract class TipItemComponent : HUDItem
{
    private const float Duration = 2.4f, Gap = 6;

    /// <summary>How far a building extends to each side, in units of the panel.</summary>
    private const float Walls = 35;

    private readonly Point point;
    private readonly RoofPlacement free;
    /// <summary>
    /// Seconds until the panel hides. It starts at zero, so nothing shows before the first Appear.
    /// </summary>
    private float left;

    protected TipItemComponent(GameplayComponent root, Point point)
    {
        (this.point, free) = (point, new(root, point));
        InitHUD(point, root.camera, Vector2.zero);
        Add(content).SetVisible(false);
        (content.layout, content.padding) = (LineLayout.Column(2, Align.Center), (12, 4, 12, 9));
    }

    protected PanelComponent content { get; } = new();

    /// <summary>The area of the panel on the screen; null while it is hidden.</summary>
    public Rect? board => !content.active ? null
        : new(position.x + content.position.x, position.y + content.position.y, extent.x, extent.y);

    /// <summary>
    /// The size after scaling. It changes with the scale, so set the scale before using this.
    /// </summary>
    private Vector2 extent => content.size * content.scale;

    /// <summary>Hides the panel at once, because its information is outdated.</summary>
    public void Remove() => content.SetVisible(false);

    /// <summary>
    /// Call this after filling in the contents. Calling it while the panel is shown starts its time
    /// again.
    /// </summary>
    protected void Appear()
    {
        // Without a limit on either axis, the panel takes the natural size of its new contents.
        var size = content.Measure(Vector2.one * float.PositiveInfinity);
        content.Arrange(new(0, 0, size.x, size.y));
        content.Show(Appearance.Again);
        left = Duration;
    }

    protected override void Update(float elapsed)
    {
        left -= elapsed;
        if (left <= 0) content.SetShown(false);
    }

    protected override void LateUpdate(float elapsed)
    {
        if (!content.active) return;
        // Read in each frame, so the panel follows the roof if the height of the building's
        // picture changes. The base class needs the offset before it runs.
        offset = new(0, point.visual.view.top);
        base.LateUpdate(elapsed);
        var roof = position - new Vector2(0, Gap);
        // Comes before the next two lines, because both use the extent, which depends on this
        // scale.
        content.scale = Vector2.one * free.FindScale(roof, content.size);
        // Puts the middle of the panel's lower edge on the anchor: an extent of 100 by 40 gives
        // (-50, -40).
        content.position = new(-extent.x / 2, -extent.y);
        // The last argument is the distance from the building's middle at which the panel clears
        // the walls. At scale 1 a panel 100 wide gives 35 + 50 = 85.
        position = free.Find(roof, extent, content.scale.x * (Walls + content.size.x / 2));
    }
}

/// <summary>Shows how many soldiers an upgrade has cost.</summary>
internal sealed class TipUpgradeCostComponent : TipItemComponent
{
    private readonly ImageComponent icon = new();
    private readonly TextComponent value = new() { role = TextRole.Number };

    public TipUpgradeCostComponent(GameplayComponent root, Point point) : base(root, point)
    {
        var row = content.Add(new Group { layout = LineLayout.Row(4) });
        row.Add(value.Align(Align.Center));
        row.Add(icon.Size(32, 32).Align(Align.Center));
    }

    public void ShowUnits(Player owner, int count)
    {
        value.SetValue(count, "–{0}");
        icon.picture = owner.GetSoldier().picture;
        icon.ownerColor = owner.info.GetPalette()!.flagColor;
        Appear();
    }
}

/// <summary>Shows the player's forges in a row, and the attack and defence that they give the soldiers.</summary>
internal sealed class TipSmithyItemComponent : TipItemComponent
{
    private const float AddTime = 0.5f;

    private readonly ImageComponent[] indicators;
    private readonly StatisticComponent value = new StatisticComponent().MinWidth(74);
    private readonly StatisticComponent delta = new StatisticComponent().MinWidth(74);
    private Player player;
    /// <summary>
    /// Infinite until ShowWeapons sets it to zero, so Update has no forge to add before that.
    /// </summary>
    private float timer = float.PositiveInfinity;

    public TipSmithyItemComponent(GameplayComponent root, Point point) : base(root, point)
    {
        player = point.info.owner;
        var row = content.Add(new Group { layout = LineLayout.Row(4, Align.Center) });
        indicators = [.. Enumerable.Range(0, root.battle.parameters.common.maxWeaponLevel)
            .Select(_ => row.Add(new ImageComponent { picture = "icon/forge" }.Size(26, 26)))];
        row = content.Add(new Group { layout = LineLayout.Row(6) });
        row.Add(value);
        row.Add(delta);
    }

    /// <summary>Whether the new forge doesn't improve the weapons.</summary>
    private bool isComplete => player.values.smithies.smithyCount > indicators.Length || player.values.smithies.currentWeaponLevel == 0;

    /// <summary>
    /// Shows the state before the new forge first, and Update adds the forge half a second later.
    /// With three forges at level 3, it writes level 2 and hides the third icon, then reveals it
    /// and counts up to level 3. If the forge improves nothing, the current level is shown at once.
    /// </summary>
    public void ShowWeapons(Player player)
    {
        this.player = player;
        timer = 0;
        // The alpha is reset because an earlier call may have left an icon transparent.
        for (var i = 0; i < indicators.Length; i++) (indicators[i].active, indicators[i].alpha) = (i < player.values.smithies.smithyCount, 1);
        Write(player.values.smithies.currentWeaponLevel - (isComplete ? 0 : 1), countUp: false);
        Appear();
        // Transparent instead of inactive, so the icon keeps its place in the row that Appear has
        // just measured.
        if (!isComplete) indicators[player.values.smithies.smithyCount - 1].alpha = 0;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        // Lets the forge be added only once for each call of ShowWeapons: the frame that reaches
        // AddTime is the last to get past this line.
        if (timer >= AddTime) return;
        timer += elapsed;
        if (timer < AddTime || isComplete) return;
        var added = indicators[player.values.smithies.smithyCount - 1];
        added.alpha = 1;
        added.Show(Appearance.Again);
        Write(player.values.smithies.currentWeaponLevel, countUp: true);
    }

    private void Write(int level, bool countUp)
    {
        // Level 0, or a level without building data, leaves this null, and both factors fall back
        // to 1.
        var weapons = level > 0 ? player.buildings.GetBuildingInfo(PointInfo.Type.Smithy, level)?.parameters : null;
        value.SetPercent("icon/sword", WholePercent.Of(weapons?.damageGlobalPercent ?? 1), countUp);
        delta.SetPercent("icon/shield", WholePercent.Of(weapons?.shieldGlobalPercent ?? 1), countUp);
    }
}
