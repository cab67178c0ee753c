using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using VL2.Gameplay.Modules.Input;
using VL2.UI.Prompts;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Shows what the buttons of a gamepad do at the moment. The prompts are between the panels, or over the map if there is no room. Over the map, they
/// appear only until the player has sent soldiers and cast cards a few times.
/// </summary>
/// <param name="side">Whether the player's panel is on the left, on the right or in the middle of the screen.</param>
/// <param name="edge">Whether the player's panel is at the top or at the bottom of the screen.</param>
internal sealed class GamepadPromptsComponent(PlayerInput playerInput, Align side, Align edge) : WindowComponent
{
    private const float RowHeight = 23, Edge = 4, RowPadding = 12;

    /// <summary>The gap between the row and the panels. It leaves room for the key prompts of the cards.</summary>
    private const float Distance = 14;

    /// <summary>The smallest width that stays free in the middle of the screen, between the prompts on the left and on the right.</summary>
    private const float MinMiddleWidth = 220;

    private static readonly PromptRow signs = new(height: 22, gap: 16);

    private readonly GamepadPrompts pad = new(playerInput);

    /// <summary>The current prompts; empty if there are none to show.</summary>
    private ButtonPrompt[] prompts = [];

    /// <summary>
    /// The widths of the longest prompt and of the longest row of prompts in any mode, so that the layout doesn't change with the mode.
    /// </summary>
    private (float line, float row) longest;

    /// <summary>The language and the gamepad type for which <see cref="longest"/> was measured.</summary>
    private (string language, PadLabels faces) measuredFor;

    public PlayerInput playerInput { get; } = playerInput;

    public Align edge { get; } = edge;

    public override string? description => prompts.Length > 0 && (isOverLand || hasRoom)
        ? $"prompts {string.Join(", ", prompts.Select(prompt => $"\"{prompt.text}\""))}" : null;

    /// <summary>The area of the prompts over the map; null if no prompts are shown there.</summary>
    public Rect? row => isOverLand && prompts.Length > 0 ? FindRow() : null;

    /// <summary>The height to keep free for a row of prompts over the map. It stays the same when the row is empty for a while.</summary>
    public float reach => isOverLand ? (Distance + RowHeight) * rowScale : 0;

    private bool isOverLand
        => playerInput is { device: InputDevice.Gamepad, gamepadExperience.isEnough: false, player.values.dead: false } && !hasRoom;

    /// <summary>Whether the prompts fit between the panels.</summary>
    private bool hasRoom => longest.line <= size.x;

    private bool isStacked => side != Align.Center && rowScale * longest.row > FindRoom();

    private static float rowScale => WindowSystem.GetLimitedScale(HUDScreen.MaxGrowth);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        prompts = [];
        if (playerInput.device != InputDevice.Gamepad) return;
        if (playerInput.root.hud?.HasNotice(playerInput) != true) prompts = pad.now;
        if (Utilities.Set(ref measuredFor, (Localization.language, playerInput.pad.labels)))
            longest = (pad.all.Max(MeasureLines), pad.all.Max(MeasureRow));
    }

    protected override void Draw(Painter painter)
    {
        if (row is { } bounds) DrawRow(painter, bounds);
        else if (hasRoom) DrawLines(painter, new(0, size.y - Edge - RowHeight * (prompts.Length - 0.5f)));
    }

    private void DrawLines(Painter painter, Vector2 first)
    {
        foreach (var (line, prompt) in prompts.Index()) prompt.Draw(painter, first + new Vector2(0, line * RowHeight), signs.height);
    }

    private void DrawRow(Painter painter, Rect bounds)
    {
        painter.Push(worldTransform.Inverse().Of(Transform2D.From(bounds.position, Vector2.one * rowScale, 0)));
        painter.Fill(new(0, 0, bounds.width / rowScale, bounds.height / rowScale), Theme.outline.WithAlpha(0.5f), RowHeight / 2);
        var first = new Vector2(RowPadding, RowHeight / 2);
        if (isStacked) DrawLines(painter, first);
        else signs.Draw(painter, prompts, first);
        painter.Pop();
    }

    private Rect FindRow()
    {
        var (screen, isColumn) = (WindowSystem.screen, isStacked);
        var width = rowScale * (isColumn ? MeasureLines(prompts) + 2 * RowPadding : MeasureRow(prompts));
        var height = rowScale * RowHeight * (isColumn ? prompts.Length : 1);
        var (free, fromEdge) = (screen.width - width, BottomBarComponent.Height + Distance * rowScale);
        var fromSide = WideScreenLayout.Beside + Theme.smallGap;
        return new(side switch { Align.Start => fromSide, Align.End => free - fromSide, _ => free / 2 },
            edge == Align.End ? screen.height - fromEdge - height : fromEdge, width, height);
    }

    /// <summary>The width available for a row on either side of the screen, without the part in the middle that has to stay free.</summary>
    private float FindRoom()
    {
        var middle = edge == Align.Start && playerInput.root.hud?.rulesPlace is { } rules ? MathF.Max(MinMiddleWidth, rules.width) : MinMiddleWidth;
        return (WindowSystem.screen.width - middle) / 2 - WideScreenLayout.Beside - 2 * Theme.smallGap;
    }

    private static float MeasureLines(ButtonPrompt[] lines) => lines.Max(prompt => prompt.Measure(signs.height));

    private static float MeasureRow(ButtonPrompt[] row) => signs.Measure(row) + 2 * RowPadding;
}
