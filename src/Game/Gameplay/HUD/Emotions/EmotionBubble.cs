using KX;
using Stage.Scene;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>What a player shows the others is said over their main building, where they see it.</summary>
internal sealed class EmotionBubble : HUDItem
{
    private const float Width = 76, Height = 84;

    /// <summary>The upper edge of the screen belongs to the players bar.</summary>
    private const float Top = 64;

    private readonly GameplayComponent root;
    private readonly Player player;
    private readonly EmotionWatch watch;
    private readonly ImageComponent bubble = new() { picture = "sign/speech", padding = (13, 13, 13, 24) };
    private readonly EmotionView view = new();

    public EmotionBubble(GameplayComponent root, Player player)
    {
        (this.root, this.player, watch) = (root, player, new(player));
        depth = 2; // behind all numbers
        bubble.Add(view);
        Add(bubble).SetVisible(false);
    }

    protected override void Update(float elapsed)
    {
        if (bubble.isVisible || watch.TakeNew() is not { } emotion) return;
        if (player.buildings.FindMain() is not { } main || !root.perception.IsVisible(main.position)) return;
        Say(emotion, main);
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        position = new(position.x, MathF.Max(position.y, Top + Height));
    }

    private void Say(EmotionInfo emotion, PointInfo building)
    {
        var point = root.points[building.index];
        InitHUD(point, root.camera, new Vector2(0, point.visual.view.top));
        bubble.ownerColor = view.ownerColor = player.info.GetPalette()!.flagColor;
        bubble.Arrange(new(-Width / 2, -Height, Width, Height));
        bubble.Show(Appearance.Again);
        view.Play(emotion, () => bubble.Hide(), playSounds: false);
    }
}
