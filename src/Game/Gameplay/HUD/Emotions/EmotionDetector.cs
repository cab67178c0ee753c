using KX;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>Detects from the state of the match when a player shows a new emotion.</summary>
internal sealed class EmotionDetector(Player player)
{
    private long seenTick;

    /// <returns>The emotion that the player shows at this moment; null if there is none.</returns>
    public static EmotionInfo? Find(Player player)
    {
        ref var values = ref player.values;
        if (values.lastEmotionTick == 0 || player.battle.setup.emotions.ElementAtOrDefault(values.lastEmotion) is not { } emotion) return null;
        return player.battle.time.IsPast(values.lastEmotionTick, EmotionAnimations.GetLength(emotion.motion)) ? null : emotion;
    }

    /// <returns>The emotion that the player has begun to show since the last call; null if there is none, or if the settings hide it.</returns>
    public EmotionInfo? TakeNew()
    {
        if (player.battle.tick < seenTick) seenTick = 0; // the match has jumped back in time, so its emotions are new again
        if (player.values.lastEmotionTick <= seenTick) return null;
        seenTick = player.values.lastEmotionTick;
        return player.isLocalNotBot || UsersManager.instance.settings.showEmotions ? Find(player) : null;
    }
}

/// <summary>Shows a player's emotion in a speech bubble over their main building, if that is visible.</summary>
internal sealed class EmotionBubble : HUDItem
{
    private const float Width = 76, Height = 84;

    private readonly GameplayComponent root;
    private readonly Player player;
    private readonly EmotionDetector detector;
    private readonly ImageComponent bubble = new() { picture = "sign/speech", padding = (13, 13, 13, 24) };
    private readonly EmotionView view = new();

    /// <summary>Finds room for the bubble at the building.</summary>
    private RoofPlacement free;

    public EmotionBubble(GameplayComponent root, Player player)
    {
        this.root = root;
        this.player = player;
        detector = new(player);
        depth = 2; // behind all numbers
        bubble.Add(view);
        Add(bubble).SetVisible(false);
    }

    protected override void Update(float elapsed)
    {
        if (bubble.isVisible || detector.TakeNew() is not { } emotion) return;
        if (player.buildings.FindMain() is not { } main || !root.perception.IsVisible(main.position)) return;
        Say(emotion, main);
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        if (!bubble.active) return;
        scale = Vector2.one * WindowSystem.GetLimitedScale(HUDScreen.MaxGrowth);
        position = free.Find(position, scale * new Vector2(Width, Height), scale.x * Width / 2);
    }

    private void Say(EmotionInfo emotion, PointInfo building)
    {
        var point = root.points[building.index];
        InitHUD(point, root.camera, new Vector2(0, point.visual.view.top));
        free = new(root, point);
        bubble.ownerColor = view.ownerColor = player.info.GetPalette()!.flagColor;
        bubble.Arrange(new(-Width / 2, -Height, Width, Height));
        bubble.Show(Appearance.Again);
        view.Play(emotion, () => bubble.Hide(), playSounds: false);
    }
}

/// <summary>Covers a player's face or icon with the emotion that the player is showing.</summary>
internal sealed class EmotionOverlay : WindowComponent
{
    private readonly Player player;
    private readonly EmotionDetector detector;
    private readonly EmotionView view = new() { showOnStart = false };
    private readonly bool isHeard;

    /// <param name="isHeard">
    /// Whether the emotion plays its sound here. Several views can show the same emotion, but only one should play the sound.
    /// </param>
    public EmotionOverlay(Player player, bool isHeard = false)
    {
        this.player = player;
        detector = new(player);
        this.isHeard = isHeard;
        Add(view);
    }

    public bool isShowing => view.isVisible;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (isShowing || detector.TakeNew() is not { } emotion) return;
        view.ownerColor = player.info.GetPalette()!.flagColor;
        view.Show(Appearance.Again);
        view.Play(emotion, () => view.Hide(), isHeard);
    }
}
