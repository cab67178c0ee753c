using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.HUD;

namespace VL2.Heroes;

/// <summary>
/// One of the emotions that a hero carries into battles, in its place there. While the player holds another one, it waits for that.
/// </summary>
public sealed class EmotionSlotComponent : ButtonComponent
{
    private const float Side = 84;

    private readonly PanelComponent hollow = new(PanelKind.Hollow) { padding = 10 };
    private readonly EmotionView view = new();

    public EmotionSlotComponent()
    {
        (kind, layout, padding) = (ButtonKind.Bare, StackLayout.instance, 0);
        Add(hollow.Size(Side, Side).Align(Align.Center)).Add(view);
    }

    public override string description => $"slot {view.description}";

    public EmotionInfo? emotion { get; private set; }

    /// <summary>Whether the place waits for the emotion that the player has picked.</summary>
    public bool isWaiting
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            hollow.color = value ? Theme.accent : null;
            if (value) motion.Hop();
        }
    }

    /// <param name="color">The colour of the hero who shows it.</param>
    public void SetInfo(EmotionInfo? emotion, Color color)
    {
        view.ownerColor = color;
        if (this.emotion == emotion) return;
        this.emotion = emotion;
        view.active = emotion != null;
        if (emotion != null) view.SetInfo(emotion);
    }

    public void Play()
    {
        if (emotion != null) view.Play(emotion, null, playSounds: true);
    }
}
