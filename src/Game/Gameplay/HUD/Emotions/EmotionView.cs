using KX;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Managers;

namespace VL2.Gameplay.HUD;

/// <summary>Plays an emotion, as large as its place allows: beside its sender in a battle, and wherever menus show it.</summary>
public sealed class EmotionView : WindowComponent
{
    private readonly Node stand;
    private readonly EmotionFigure figure;
    private readonly Animator animator;
    private Action? onComplete;

    public EmotionView()
    {
        box.minimum = new(EmotionFigure.Side, EmotionFigure.Side);
        stand = Add(new Node());
        figure = stand.Add(new EmotionFigure());
        animator = figure.Add(new Animator(EmotionStates.controller));
    }

    public override string? description => $"emotion {figure.info?.preView}";

    public Look look
    {
        get => figure.look;
        set => figure.look = value;
    }

    /// <summary>The soldier who makes the face wears a helmet in the colour of whoever shows it. What nobody shows is white.</summary>
    public Color ownerColor
    {
        get => figure.ownerColor;
        set => figure.ownerColor = value;
    }

    /// <summary>Shows the emotion at rest.</summary>
    public void SetInfo(EmotionInfo info)
    {
        figure.info = info;
        Enter(EmotionStates.Idle, null);
    }

    /// <summary>Plays it once. Another emotion started meanwhile takes its place, and then nothing is completed.</summary>
    public void Play(EmotionInfo info, Action? onComplete, bool playSounds)
    {
        figure.info = info;
        Enter(EmotionStates.Once(info.motion), onComplete);
        if (playSounds) AudioManager.Play(info.audioOnUse);
    }

    /// <summary>Plays it again and again, but the sound only once.</summary>
    public void Play(EmotionInfo info, bool playSounds)
    {
        figure.info = info;
        Enter(EmotionStates.Endless(info.motion), null);
        if (playSounds) AudioManager.Play(info.audioOnUse);
    }

    public override void Arrange(Rect place)
    {
        base.Arrange(place);
        var fit = MathF.Min(size.x, size.y) / EmotionFigure.Side;
        (stand.position, stand.scale) = (new(size.x / 2, (size.y + EmotionFigure.Side * fit) / 2), new(fit, fit));
    }

    internal void Complete()
    {
        var completed = onComplete;
        onComplete = null;
        completed?.Invoke();
    }

    private void Enter(string state, Action? onComplete)
    {
        this.onComplete = null; // leaving a state tells its end
        animator.Play(state);
        this.onComplete = onComplete;
    }
}
