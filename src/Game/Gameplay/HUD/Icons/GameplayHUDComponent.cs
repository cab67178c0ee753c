using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.HUD.Tags;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scene;
using VL2.Managers;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>
/// The HUD below a building. It shows the owner's emblem, and the number of units on a bar that also shows how full the building is. Smaller bars
/// appear for upgrades, beacons and fights.
/// </summary>
public sealed class GameplayHUDComponent : HUDItem, IMapIcon
{
    /// <summary>The height of the HUD below the building's position.</summary>
    public const float Height = 56;

    /// <summary>In a battle royale, the owner is warned this many seconds before the building becomes neutral.</summary>
    private const int TimeToLeave = 20;

    private const float RememberedAlpha = 0.6f;

    private static readonly TextStyle number = new(22, TextWeight.Black) { outline = 3, outlineColor = Theme.outline };
    private static readonly Rect board = new(-24, 4, 58, 27), firstBar = new(-18, 28, 48, 10), secondBar = new(-18, 36, 48, 10);
    private static readonly Rect shield = new(-39, 1, 28, 32);

    private readonly GameplayComponent root;
    private readonly Point point;
    private readonly PointVisualComponent visual;
    private readonly PointInfo info;
    private readonly Label count;
    private readonly Sprite upgradeMark;
    private readonly Sprite allyMark;
    private readonly RoofMark alert;
    private readonly RefillPreview refill;

    /// <summary>The mark that tells the owner to leave the building; null outside of a battle royale.</summary>
    private readonly RoofMark? leaveMark;
    private SmallProgressBar units = new(Color.white, 0);
    private SmallProgressBar work = new(Theme.accent, 0);
    private SmallProgressBar losses = new(Theme.bad, 0);

    /// <summary>The number of units that is shown; null while a "?" is shown instead.</summary>
    private int? shown;

    /// <summary>Whether the number is the last one that was seen, and not the current one.</summary>
    private bool isRemembered;

    /// <summary>How full the building was when the number was last updated, as a share of its capacity.</summary>
    private float filling;

    /// <summary>
    /// Whether the numbers of units in all buildings were public in the last frame, as they are before a match. When this ends, the number is updated
    /// once more, even in the fog, so that a secret one turns into a "?".
    /// </summary>
    private bool wasCountOpen;

    public GameplayHUDComponent(GameplayComponent root, Point point)
    {
        (this.root, this.point) = (root, point);
        visual = point.visual;
        info = point.info;
        wasCountOpen = root.perception.areCountsOpen;
        refill = new(root, info, board);
        count = Add(new Label { style = number, color = Theme.chalk });
        upgradeMark = Add(new Sprite(root.pictures.Get("sign/upgrade")) { scale = new(0.6f, 0.6f) });
        allyMark = Add(new Sprite(root.pictures.Get("sign/friend")) { position = new(board.xMax - 1, board.y), scale = new(0.6f, 0.6f) });
        alert = root.layers.signs.Add(new RoofMark(root, point, "sign/alert") { depth = Layers.AlarmDepth });
        if (root.battle.battleRoyal != null) leaveMark = root.layers.signs.Add(new RoofMark(root, point, "sign/leave") { depth = Layers.AlarmDepth });
        if (Application.isDeveloper) Add(new DatabaseTagsComponent(new BuildingDebugTags(info)) { position = new(board.xMax + 14, board.y) });
        InitHUD(point, root.camera, new Vector2(0, -12));
    }

    internal UnitCountAnimation countAnimation { get; } = new();

    /// <summary>Whether a "?" is shown instead of the number of units.</summary>
    public bool isSecret => shown == null && alpha > 0;

    /// <summary>Whether the mark that warns of attackers is shown.</summary>
    public bool isAlarmed { get; private set; }

    /// <summary>
    /// The effect of a skill that has lent the building to its current owner; null if there is none, or if the player can't see the building.
    /// </summary>
    private PointsPossession? loan
        => !root.perception.IsVisible(info) ? null : info.GetFirstOrDefaultModificator<PointsPossession.Modificator>()?.info;

    /// <summary>The area of the bar on the screen, with the emblem if the building has an owner.</summary>
    public Rect place
    {
        get
        {
            var left = visual.currentVisualOwner.info.isNeutral ? board.x : shield.x;
            return new(position.x + left * scale.x, position.y + board.y * scale.y, (board.xMax - left) * scale.x, board.height * scale.y);
        }
    }

    /// <summary>The area that has a tooltip: the bar, while it shows a "?" instead of the number.</summary>
    Rect? IMapIcon.explainedPlace => isSecret ? place : null;

    TipWindow? IMapIcon.Explain(WindowObject source)
        => Tips.Show<TextTipWindow>(source, onParametersPass: shown => shown.OnParametersPass("Sight|Secret"));

    /// <returns>The lower edge of another building's number that overlaps <paramref name="covered"/>; null if there is none.</returns>
    internal float? FindOthers(Rect covered)
    {
        for (var i = 0; i < root.points.Count; i++) // in each frame, so without allocations
            if (root.points[i].hud is var other && other != this && other.alpha > 0 && other.place.Overlaps(covered)) return other.place.yMax;
        return null;
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        scale = Vector2.one * BuildingHudScale.FindScale(root, point, new(shield.x, 0, board.xMax - shield.x, board.yMax));
        var isShown = info.HasAllowFlag(PointInfo.AllowType.ShowValue) && info.type != PointInfo.Type.Graveyard
            && root.battle.multiscreen.IsPointInsideScreen(null, info) && root.perception.frame.Contains(info.position);
        UpdateCount(elapsed);
        alpha = !isShown ? 0 : isRemembered ? RememberedAlpha : 1;
        UpdateMarks();
        Warn();
    }

    protected override void Draw(Painter painter)
    {
        var owner = visual.currentVisualOwner.info;
        var palette = owner.GetPalette()!;
        units = units.Fill(loan?.lockedBubbleColor ?? palette.flagColor, shown == null ? 0 : filling);
        painter.Draw(units, board, Color.white);
        var isVisible = root.perception.IsVisible(info);
        if (isVisible && shown != null) refill.Draw(painter);
        if (isVisible) DrawBars(painter, palette.flagColor);
        if (!owner.isNeutral) SideShield.Draw(painter, palette, shield);
    }

    /// <summary>Draws the bars for the builders' progress, a beacon and a fight.</summary>
    private void DrawBars(Painter painter, Color owner)
    {
        ref var upgrade = ref info.upgradeData;
        if (upgrade.upgrading) painter.Draw(work = work.Fill(Theme.accent, upgrade.upgradingProgress), firstBar, Color.white);
        if (info.modeType == PointInfo.Type.Domination && !info.owner.info.isNeutral) DrawBeacon(painter, owner);
        if (visual.firePercent < 1 && !root.perception.IsCovered(info))
            painter.Draw(losses = losses.Fill(Theme.bad, 1 - visual.firePercent),
                upgrade.upgrading || info.modeType == PointInfo.Type.Domination ? secondBar : firstBar, Color.white);
    }

    /// <summary>Draws how far a captured beacon has caught fire. The beacon counts only when the bar is full.</summary>
    private void DrawBeacon(Painter painter, Color owner)
    {
        var left = info.goal.values.dominationTimer / root.battle.parameters.common.dominationTimeout;
        if (left > 0) painter.Draw(work = work.Fill(owner, 1 - left), firstBar, Color.white);
    }

    private void UpdateMarks()
    {
        ref readonly var hidden = ref root.battle.tutorials.values;
        count.active = !IsHidden(hidden.hiddenCounts);
        upgradeMark.active = info.owner.isLocalNotBot && !IsHidden(hidden.hiddenArrows) && root.playerInput != null
            && UsersManager.instance.settings is { drawTipsVillages: true, showUpgradeArrows: true } && info.upgradeRules.CanUpgradeToNextLevel();
        upgradeMark.position = new(board.xMax - 1, board.y + 3 * MathF.Sin((float)Frame.GameTime * 5));
        allyMark.active = root.IsAlly(visual.currentVisualOwner);
    }

    /// <summary>Whether a lesson hides something at this building. Nothing is hidden from spectators and in replays.</summary>
    private bool IsHidden(BuildingSet buildings) => !root.isWatched && buildings.Contains(info.index);

    /// <summary>Updates the marks that warn of attackers and, in a battle royale, of the loss of the building.</summary>
    private void Warn()
    {
        var isMine = info.owner.isLocalNotBot;
        var isTold = (isMine || root.IsAlly(info.owner)) && !IsHidden(root.battle.tutorials.values.hiddenAlarms);
        var alarm = isTold ? IncomingAttacks.Find(root, info) : default;
        isAlarmed = alarm.isRaised;
        (alert.isShown, alert.count) = (isAlarmed, alarm.count);
        if (leaveMark == null) return;
        var timeLeft = isMine && !isAlarmed ? root.battle.battleRoyal!.FindTimeLeft(info.owner, info.position, TimeToLeave) : null;
        (leaveMark.isShown, leaveMark.count) = (timeLeft != null, timeLeft ?? 0);
    }

    /// <summary>Updates the number. In the fog, the last number that was seen stays, and the whole HUD is fainter.</summary>
    private void UpdateCount(float elapsed)
    {
        if (root.replay?.hasJumped == true) (shown, wasCountOpen) = (null, false);
        var isSeen = root.perception.IsVisible(info);
        if (isSeen || wasCountOpen || root.perception.areCountsOpen) See();
        countAnimation.Step(elapsed);
        count.text = shown?.ToString() ?? "?";
        isRemembered = !isSeen && shown != null;
        (count.scale, count.color) = (Vector2.one * countAnimation.size, loan?.lockedTextColor ?? countAnimation.color);
        count.position = board.center + new Vector2(visual.currentVisualOwner.info.isNeutral ? 0 : 6, 0);
    }

    private void See()
    {
        wasCountOpen = root.perception.areCountsOpen;
        int? value = wasCountOpen || !root.perception.IsCountSecret(info) ? (int)info.garrison.value : null;
        if (value == null && visual.currentVisualOwner != info.owner) return; // the last number stays until the new owner's flag is there
        if (value < shown || value > shown + 1) countAnimation.Hop();
        (shown, filling) = (value, info.garrison.value / info.garrison.maxValue);
    }
}
