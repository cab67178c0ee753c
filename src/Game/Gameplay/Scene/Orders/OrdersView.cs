using KX;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Views;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>Shows what the players at this machine point at, select and order.</summary>
public sealed class OrdersView : Node
{
    private readonly GameplayComponent root;
    private readonly BuildingHighlight[] marks;
    private readonly Dictionary<PlayerInput, PlayerOrdersView> orders;

    public OrdersView(GameplayComponent root)
    {
        this.root = root;
        marks = [.. root.battle.gameplay.points.Select(point => root.layers.flat.Add(new BuildingHighlight(root.pictures, point)))];
        orders = root.playerInputs.ToDictionary(playerInput => playerInput, playerInput => Add(new PlayerOrdersView(root, playerInput)));
    }

    /// <summary>Called when a player has given an order: the arrows fly to the target, and the buildings that send units hop.</summary>
    public void ShowSent(PlayerInput playerInput, IReadOnlyList<PointInfo> from, PointInfo target)
    {
        orders[playerInput].ShowSent(from, target);
        foreach (var point in from) root.points[point.index].visual.view.OnSelect();
    }

    /// <summary>Marks the selected buildings that couldn't take part in an order, because they have no open road to the target.</summary>
    public void ShowStaying(PlayerInput playerInput, List<PointInfo> points) => orders[playerInput].ShowStaying(points);

    /// <param name="position">The position on the screen.</param>
    public void ShowRefusal(PlayerInput playerInput, Vector2 position, string reason) => orders[playerInput].ShowRefusal(position, reason);

    protected override void Update(float elapsed)
    {
        foreach (var mark in marks)
        {
            mark.selectedBy = root.FindSelecting(mark.point);
            (mark.isPointedAt, mark.targetColor) = (false, null);
            foreach (var (_, person) in orders)
            {
                mark.isPointedAt |= person.IsPointedAt(mark.point);
                mark.targetColor ??= person.FindTargetColor(mark.point);
            }
        }
    }
}

/// <summary>The highlight on the ground around a building that a player points at, selects or aims at.</summary>
public sealed class BuildingHighlight : Node
{
    private const float HaloSize = 1.25f, PulseTime = 0.5f, FadeTime = 0.1f;

    private readonly SelectionComponent selection;
    private readonly Sprite halo;
    private float time;

    public BuildingHighlight(Pictures pictures, PointInfo point)
    {
        this.point = point;
        position = point.position;
        scale = new(1, point.battle.parameters.world.aspectRatio); // flattened, because the mark lies on the ground
        halo = Add(new Sprite(pictures.Get("order/halo")) { alpha = 0 });
        selection = Add(new SelectionComponent(pictures, point.battle.parameters.visual));
    }

    public PointInfo point { get; }

    /// <summary>The player who has selected this building for the next order, or null.</summary>
    public Player? selectedBy { get; set; }

    /// <summary>Whether a player points at this building or can choose it now.</summary>
    public bool isPointedAt { get; set; }

    /// <summary>The colour that marks this building as the target of an order or a card; null if it isn't a target.</summary>
    public Color? targetColor { get; set; }

    protected override void Update(float elapsed)
    {
        time += elapsed;
        selection.SetShown(selectedBy != null);
        if (selectedBy != null) selection.SetColor(selectedBy.race.GetColors(selectedBy.info).selectionColor);
        if (targetColor is { } color) halo.color = color;
        else if (isPointedAt) halo.color = Color.white;
        var wanted = targetColor != null ? 1 : isPointedAt ? 0.55f : 0;
        halo.alpha += float.Clamp(wanted - halo.alpha, -elapsed / FadeTime, elapsed / FadeTime);
        var pulse = targetColor == null ? 0 : 0.08f * MathF.Sin(time / PulseTime * MathF.Tau);
        halo.scale = new(HaloSize + pulse, HaloSize + pulse);
    }
}

/// <summary>A rotating ring on the ground with a pulsing light inside, for example around a selected building.</summary>
public sealed class SelectionComponent : Node
{
    private readonly BattleParametersInfo.Visual timing;
    private readonly Sprite main;
    private readonly Sprite innerBlink;
    private Spring growth = new(0);
    private float time;

    public SelectionComponent(Pictures pictures, BattleParametersInfo.Visual timing)
    {
        this.timing = timing;
        innerBlink = Add(new Sprite(pictures.Get("order/halo")));
        main = Add(new Sprite(pictures.Get("order/ring")));
    }

    public void SetShown(bool isShown) => growth.target = isShown ? 1 : 0;

    public void SetColor(Color color) => main.color = innerBlink.color = color;

    protected override void Update(float elapsed)
    {
        growth.Step(elapsed, Theme.stiffness / 2, Theme.damping);
        time += elapsed;
        (scale, alpha) = (new(growth.value, growth.value), float.Clamp(growth.value, 0, 1));
        angle = -360 * time / timing.rotatorDuration;
        innerBlink.alpha = MathF.Abs(time / timing.blinkDuration % 2 - 1);
    }
}
