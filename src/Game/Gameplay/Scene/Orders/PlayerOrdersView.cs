using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Views;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>Shows the selection, the orders and the refused actions of one player at this machine.</summary>
internal sealed class PlayerOrdersView : Node
{
    private readonly GameplayComponent root;
    private readonly PlayerInput playerInput;
    private readonly SelectionRect frame;
    private readonly OrderPreview ways;
    private readonly UnreachableMarks unreachable;
    private RefusedActionText? refusal;

    public PlayerOrdersView(GameplayComponent root, PlayerInput playerInput)
    {
        (this.root, this.playerInput) = (root, playerInput);
        root.layers.flat.Add(new GamepadCursorView(root, playerInput));
        frame = Add(new SelectionRect(root.battle.parameters.visual));
        ways = Add(new OrderPreview(root));
        unreachable = Add(new UnreachableMarks(root));
    }

    private OrderGesture? order => playerInput.gesture is OrderGesture { from.Count: > 0 } drawn ? drawn : null;

    public void ShowSent(IReadOnlyList<PointInfo> from, PointInfo target) => ways.Send(playerInput.player, from, target);

    public void ShowStaying(List<PointInfo> points) => unreachable.ShowLeft(points);

    /// <summary>Shows why an action wasn't possible.</summary>
    /// <param name="position">The position on the screen above which the reason appears if there is room.</param>
    public void ShowRefusal(Vector2 position, string reason)
    {
        refusal?.Destroy();
        var covered = root.camera.coveredAbove;
        var tip = root.hud?.FindInChildren<DragTipComponent>(tip => tip.isVisible)?.placeOnStage;
        refusal = (root.hud ?? root.layers.signs)
            .Add(new RefusedActionText(reason, position, new(0, covered, root.size.x, root.size.y - covered), tip));
    }

    public bool IsPointedAt(PointInfo point)
        => playerInput.pointedAt == point || (playerInput.touch.multiSelect && point.Obeys(playerInput.player)) || IsCandidate(point);

    /// <summary>The colour that marks a building as a target of the player's current action; null for any other building.</summary>
    public Color? FindTargetColor(PointInfo point)
        => order?.target == point || playerInput.skills.aim?.targets.Contains(point) == true ? OrderColors.Find(playerInput.player, point).Evaluate(1)
        : null;

    /// <summary>
    /// Whether to mark a building as a possible target of the selected card. With only one player at this machine, all land except for the possible
    /// targets is darkened instead.
    /// </summary>
    private bool IsCandidate(PointInfo point) => root.playerInputs.Count > 1 && playerInput.skills.aim?.candidates.Contains(point) == true;

    protected override void Update(float elapsed)
    {
        var player = playerInput.player;
        ways.Show(player, order);
        unreachable.Show(playerInput.gesture is OrderGesture drawn ? drawn.staying : []);
        if (playerInput.gesture is RectSelectionGesture selection) frame.Show(selection.rect, player.race.GetColors(player.info).selectionColor);
        else frame.Hide();
    }
}

/// <summary>The blinking rectangle with which a player selects buildings.</summary>
public sealed class SelectionRect(BattleParametersInfo.Visual timing) : Node
{
    private const float Line = 6, Radius = 18, FadeTime = 0.15f;

    private Rect bounds;
    private Color color;
    private float time;
    private bool isShown;

    public void Show(Rect bounds, Color color)
    {
        this.bounds = bounds;
        this.color = color;
        isShown = true;
    }

    public void Hide() => isShown = false;

    protected override void Update(float elapsed)
    {
        time += elapsed;
        alpha = isShown ? 1 : MathF.Max(0, alpha - elapsed / FadeTime);
    }

    protected override void Draw(Painter painter)
    {
        var blink = MathF.Abs(time / timing.blinkDuration % 2 - 1);
        painter.Fill(bounds, color.WithAlpha(0.12f + 0.08f * blink), Radius);
        painter.Stroke(bounds, Theme.outline.WithAlpha(0.6f), Line + 6, Radius);
        painter.Stroke(bounds, Color.Lerp(color, Color.white, blink * 0.6f), Line, Radius);
    }
}

/// <summary>
/// Marks the selected buildings without an open road to the target, while the player draws an order and for a moment after it was given.
/// </summary>
internal sealed class UnreachableMarks(GameplayComponent root) : Node
{
    private const float ReadingTime = 1.7f;

    private readonly RoofMark?[] marks = new RoofMark?[root.battle.gameplay.points.Count];
    private List<PointInfo> left = [];
    private float time;

    public void ShowLeft(List<PointInfo> points) => (left, time) = (points, ReadingTime);

    /// <param name="staying">The buildings that couldn't take part if the order were given now.</param>
    public void Show(IReadOnlyList<PointInfo> staying)
    {
        for (var i = 0; i < marks.Length; i++)
        {
            var point = root.points[i];
            var isShown = staying.Contains(point.info) || (time > 0 && left.Contains(point.info));
            if (isShown) marks[i] ??= root.layers.signs.Add(new RoofMark(root, point, "sign/closed") { depth = Layers.AlarmDepth });
            marks[i]?.isShown = isShown;
        }
    }

    protected override void Update(float elapsed) => time -= elapsed;
}

/// <summary>The ring that the player moves over the land with the stick of a gamepad, to select another building.</summary>
public sealed class GamepadCursorView : Node
{
    private readonly PlayerInput playerInput;
    private readonly SelectionComponent ring;

    public GamepadCursorView(GameplayComponent root, PlayerInput playerInput)
    {
        this.playerInput = playerInput;
        scale = new(1, root.battle.parameters.world.aspectRatio); // flattened, because the ring lies on the ground
        ring = Add(new SelectionComponent(root.pictures, root.battle.parameters.visual));
    }

    protected override void Update(float elapsed)
    {
        var (joystick, player) = (playerInput.joystick, playerInput.player);
        ring.SetShown(joystick.isChoosing);
        if (!joystick.isChoosing) return;
        position = joystick.place;
        ring.SetColor(player.race.GetColors(player.info).selectionColor);
    }
}

/// <summary>A small board that says why an action isn't possible. It shakes, rises and fades out.</summary>
public sealed class RefusedActionText : Node
{
    private const float Height = 110, Rise = 26, Duration = 2.2f, FadeTime = 0.35f, ShakeTime = 0.35f, Line = 3, Radius = 14;

    private static readonly TextStyle style = new(25, TextWeight.Black) { outline = 5, outlineColor = Theme.outline };

    private readonly Label label;

    /// <summary>Half the size of the board.</summary>
    private readonly Vector2 half;
    private float time;

    /// <param name="place">The position on the screen above which the text appears if there is room.</param>
    /// <param name="tip">The area of the visible explanation of a card, which the text must not cover; null if there is none.</param>
    public RefusedActionText(string reason, Vector2 place, Rect area, Rect? tip)
    {
        label = Add(new Label { text = reason, style = style, color = Theme.tooExpensive });
        half = Fonts.Layout(reason, style).size / 2 + new Vector2(Theme.gap, Theme.gap);
        var highest = area.yMin + half.y + Rise;
        position = new(float.Clamp(place.x, area.xMin + half.x, area.xMax - half.x), MathF.Max(place.y - Height, highest));
        if (tip is not { } read || !read.Overlaps(new(position.x - half.x, position.y - half.y - Rise, 2 * half.x, 2 * half.y + Rise))) return;
        var above = read.yMin - half.y;
        position = position with { y = above >= highest ? above : read.yMax + half.y + Rise };
    }

    protected override void Update(float elapsed)
    {
        time += elapsed;
        var shake = MathF.Max(0, 1 - time / ShakeTime) * 9 * MathF.Sin(time * 45);
        label.position = new(shake, -Rise * (1 - MathF.Exp(-3 * time)));
        alpha = float.Clamp((Duration - time) / FadeTime, 0, 1);
        if (time >= Duration) Destroy();
    }

    protected override void Draw(Painter painter)
    {
        var board = new Rect(label.position.x - half.x, label.position.y - half.y, 2 * half.x, 2 * half.y);
        painter.Fill(board, Theme.outline.WithAlpha(0.85f), Radius);
        painter.Stroke(board.Inset(Line / 2), label.color, Line, Radius);
    }
}
