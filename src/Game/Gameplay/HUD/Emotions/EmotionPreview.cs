/*
 * Wraps an EmotionView in a bare button. SetInfo shows an emotion at rest, and the parameterless
 * Play replays the one kept in info, for example when the pointer enters the button in
 * EmotionsComponent.
 */
using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Gameplay.HUD;

/// <summary>A button that shows an emotion.</summary>
public sealed class EmotionPreview : ButtonComponent
{
    private readonly EmotionView view = new();
    private EmotionInfo? info;

    public EmotionPreview()
    {
        kind = ButtonKind.Bare;
        (layout, padding) = (StackLayout.instance, Theme.smallGap);
        Add(view.Align(Align.Stretch));
    }

    /// <inheritdoc cref="EmotionView.ownerColor"/>
    public Color ownerColor
    {
        set => view.ownerColor = value;
    }

    public void SetInfo(EmotionInfo info)
    {
        this.info = info;
        view.SetInfo(info);
    }

    /// <summary>Plays the emotion once, without its sound.</summary>
    public void Play()
    {
        // Does nothing until SetInfo or the other overload has supplied an emotion.
        if (info != null) Play(info, false);
    }

    public void Play(EmotionInfo info, bool playSounds)
    {
        this.info = info;
        // The null for onComplete also selects the overload that plays once instead of looping.
        view.Play(info, null, playSounds);
    }
}
