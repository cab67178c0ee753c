using Stage.Windows;
using Stage.Windows.Components;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>Lies over a player's own face or sign, and takes its place for as long as the player shows an emotion.</summary>
internal sealed class EmotionFace : WindowComponent
{
    private readonly Player player;
    private readonly EmotionWatch watch;
    private readonly EmotionView view = new() { showOnStart = false };
    private readonly bool isHeard;

    /// <param name="isHeard">Several places can show the same, but one is enough to be heard.</param>
    public EmotionFace(Player player, bool isHeard = false)
    {
        (this.player, watch, this.isHeard) = (player, new(player), isHeard);
        Add(view);
    }

    /// <summary>Of several emotions at once only the first is seen.</summary>
    public bool isShowing => view.isVisible;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (isShowing || watch.TakeNew() is not { } emotion) return;
        view.ownerColor = player.info.GetPalette()!.flagColor;
        view.Show(Appearance.Again);
        view.Play(emotion, () => view.Hide(), isHeard);
    }
}
