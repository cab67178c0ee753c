/*
 * Shows one player's state in the players bar and follows it frame by frame. PlayersBarComponent
 * reads leastWidth and height to arrange the parts, and ArrangeParts places labels and morale by
 * the size that results. Update refreshes the texts and decides whether morale shows; Draw paints
 * the ground and the emblem beneath. A defeated player loses count and morale and gets the icon of
 * the defeat instead. The pointer opens a single tip, which is kept in a field until the pointer
 * leaves, lifts or is cancelled.
 */
using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Battle.Results;

namespace VL2.UI.Gameplay.HUD;

/// <summary>
/// One player's part of the players bar: the emblem, all units, and below them the morale. The part of the player at this machine
/// hangs lower and has a bright frame.
/// </summary>
internal sealed class PlayersBarItemComponent : WindowComponent
{
    private const float Line = 3, Radius = 12, Emblem = 24, CountHeight = 32, MoraleHeight = 22, Lower = 5;

    private static readonly TextStyle number = new(25, TextWeight.Black) { outline = 3, outlineColor = Theme.outline };
    private static readonly TextStyle small = new(13, TextWeight.Black) { outline = 2.5f, outlineColor = Theme.outline };

    private readonly Player player;
    private readonly Battle battle;
    private readonly bool isMine;
    private readonly bool allyWithPrevious;
    private readonly Label label;
    private readonly Label maxLabel;
    private readonly PlayerMoraleComponent morale;
    private readonly PlayerManualMoraleComponent? manualMorale;
    private PlayerTipWindowType? tip;

    /// <param name="previous">Whose part lies on the left.</param>
    public PlayersBarItemComponent(Player player, Player? previous)
    {
        (this.player, battle, isMine) = (player, player.battle, player.isLocalNotBot);
        // Asked once, so a change of alliances during the match would not show. The first part has
        // no neighbour on the left and never gets the sign.
        allyWithPrevious = previous != null && battle.players.InAlliance(player, previous);
        label = Add(new Label { style = number, color = Theme.chalk });
        maxLabel = Add(new Label { style = small, color = Theme.tooDear });
        morale = Add(new PlayerMoraleComponent(player));
        if (battle.setup.startParameters.manualMorale) manualMorale = Add(new PlayerManualMoraleComponent(player));
    }

    /// <summary>What it needs of the upper edge, with morale or without.</summary>
    public float height => CountHeight + (hasMorale || manualMorale != null ? MoraleHeight : 0) + (isMine ? Lower : 0);

    /// <summary>
    /// When it arranges the parts, the bar takes the first one's value for all of them. That holds
    /// because the value depends only on the battle's start parameters, which the players share.
    /// </summary>
    public float leastWidth => manualMorale == null ? 112 : PlayerManualMoraleComponent.Width;

    public override bool takesPointer => true;

    public override string description => $"player \"{label.text}{maxLabel.text}\"{(player.values.dead ? $" {deathIcon}" : "")}";

    private PictureId deathIcon => player.defeatStatus == DefeatStatus.Surrender ? "icon/white-flag" : "icon/skull";

    /// <summary>
    /// Manual morale takes the place of the stars, so the two never show together.
    /// </summary>
    private bool hasMorale => manualMorale == null && !battle.ContainsFlag(BattleFlags.NoMorale);

    /// <summary>Nobody is born any more: the army is as large as it can be, or there is nowhere to be born.</summary>
    private bool isAtLimit
    {
        get
        {
            if (player.values.dead) return false;
            var limit = player.GetUnitsMaxCount();
            // A limit of 0 or less counts as none. With a limit of 50, the 50th unit makes this
            // true; below it, only a player without a single house, domination or king of the hill
            // point is at the limit.
            return (limit > 0 && player.values.currentUnitsCount >= limit) || player.GetBuildingsCount(PointInfo.Type.House)
                + player.GetBuildingsCount(PointInfo.Type.Domination) + player.GetBuildingsCount(PointInfo.Type.KingOfTheHill) < 1;
        }
    }

    public override void OnPointerEntered(PointerEvent move) => ShowTip();

    public override void OnPointerLeft(PointerEvent move) => HideTip();

    /// <summary>Fingers can't hover.</summary>
    public override bool OnPointerDown(PointerEvent press)
    {
        // Returning true takes the press, so it doesn't reach the match below.
        ShowTip();
        return true;
    }

    public override void OnPointerUp(PointerEvent release) => HideTip();

    public override void OnPointerCancelled(PointerEvent press) => HideTip();

    /// <summary>The bar places it in each frame. Its own parts need no layout.</summary>
    protected override void ArrangeParts()
    {
        // The number moves right by half an emblem, 12, to make room for the emblem that Draw puts
        // on its left.
        label.position = new(size.x / 2 + Emblem / 2, CountHeight / 2);
        maxLabel.position = new(size.x - 20, CountHeight / 2);
        morale.position = new(size.x / 2, CountHeight + MoraleHeight / 2 - 3);
        if (manualMorale != null) manualMorale.position = morale.position;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        label.text = player.values.dead ? "" : player.values.currentUnitsCount.ToString();
        maxLabel.text = isAtLimit ? Localization.Get("HUD|Full") : "";
        // ShowTip reads this flag as well, so what hides the stars also keeps the tip from
        // opening.
        morale.active = hasMorale && !player.values.dead;
        if (manualMorale != null) manualMorale.active = !player.values.dead;
    }

    private void ShowTip()
    {
        // Hovering and pressing can both lead here in a row; the test for null keeps them from
        // opening a second tip.
        if (tip == null && morale.active) tip = WindowSystem.ShowTip<PlayerTipWindowType>(this, TipPriority.Down, tip => tip.OnParametersPass(player));
    }

    private void HideTip()
    {
        tip?.Hide();
        // Forgetting the tip lets the next hover or press open a new one.
        tip = null;
    }

    protected override void Draw(Painter painter)
    {
        var palette = player.info.GetPalette()!;
        var color = player.values.dead ? Theme.disabled : palette.barColor;
        // The shape begins one radius above the edge, so its upper round corners stay out of sight
        // and only the lower ones show.
        painter.Fill(new(0, -Radius, size.x, size.y + Radius), isMine ? Theme.chalk : Theme.outline, Radius);
        if (isMine) painter.Stroke(new(0, -Radius, size.x, size.y + Radius), Theme.outline, Line, Radius);
        painter.Fill(new(Line, -Radius, size.x - 2 * Line, size.y + Radius - Line), Color.Lerp(color, Theme.outline, 0.3f), Radius - Line);
        // The darkened colour lies under the whole part. This fill ends at CountHeight, 32, so the
        // darker tone remains visible only below, behind the morale.
        painter.Fill(new(Line, -Radius, size.x - 2 * Line, CountHeight + Radius), color, Radius - Line);
        var icon = player.values.dead ? deathIcon : palette.achromatopsiaIcon;
        // Beside a number the emblem runs from 32 to 8 left of the middle. The dead have no
        // number, so their icon is centred.
        var left = size.x / 2 - (player.values.dead ? Emblem / 2 : Emblem + 8);
        painter.Draw(painter.pictures.Get(icon), new(left, (CountHeight - Emblem) / 2, Emblem, Emblem), Color.white, Color.white);
    }

    /// <summary>Over the part on the left, too.</summary>
    protected override void DrawOver(Painter painter)
    {
        // At 28 wide and starting at -14, the sign sits astride the seam between the two parts.
        if (allyWithPrevious) painter.Draw(painter.pictures.Get("icon/allies"), new(-14, 3, 28, 28), Color.white, Color.white);
    }
}
