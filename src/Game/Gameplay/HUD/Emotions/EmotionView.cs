using KX;
using Stage.Animation;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Managers;

namespace VL2.Gameplay.HUD;

/// <summary>Shows an emotion, scaled to the size of the component.</summary>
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
        animator = figure.Add(new Animator(EmotionAnimations.controller));
    }

    public override string? description => $"emotion {figure.info?.preView}";

    public ColorMode colorMode
    {
        get => figure.colorMode;
        set => figure.colorMode = value;
    }

    /// <summary>The colour of the helmet: the colour of the player who shows the emotion, or white.</summary>
    public Color ownerColor
    {
        get => figure.ownerColor;
        set => figure.ownerColor = value;
    }

    /// <summary>Shows the emotion at rest.</summary>
    public void SetInfo(EmotionInfo info)
    {
        figure.info = info;
        Enter(EmotionAnimations.Idle, null);
    }

    /// <summary>Plays the emotion once. If another emotion starts before the end, <c>onComplete</c> isn't called.</summary>
    public void Play(EmotionInfo info, Action? onComplete, bool playSounds)
    {
        figure.info = info;
        Enter(EmotionAnimations.Once(info.motion), onComplete);
        if (playSounds) AudioManager.Play(info.audioOnUse);
    }

    /// <summary>Plays an emotion in a loop, but its sound only once.</summary>
    public void Play(EmotionInfo info, bool playSounds)
    {
        figure.info = info;
        Enter(EmotionAnimations.Endless(info.motion), null);
        if (playSounds) AudioManager.Play(info.audioOnUse);
    }

    public override void Arrange(Rect bounds)
    {
        base.Arrange(bounds);
        var fit = MathF.Min(size.x, size.y) / EmotionFigure.Side;
        stand.position = new(size.x / 2, (size.y + EmotionFigure.Side * fit) / 2);
        stand.scale = new(fit, fit);
    }

    internal void Complete()
    {
        var completed = onComplete;
        onComplete = null;
        completed?.Invoke();
    }

    private void Enter(string state, Action? onComplete)
    {
        this.onComplete = null; // otherwise leaving the old state would call it
        animator.Play(state);
        this.onComplete = onComplete;
    }
}

/// <summary>The face of an emotion, and its particles. The position is the middle of the lower edge.</summary>
internal sealed class EmotionFigure : Node
{
    public const float Side = 48;

    private Spray? spray;
    private Emitter[] emitters = [];

    public EmotionFigure() => (size, pivot) = (new(Side, Side), new(0.5f, 1));

    public EmotionInfo? info { get; set; }

    public ColorMode colorMode { get; set; }

    /// <summary>The colour of the helmet.</summary>
    public Color ownerColor { get; set; } = Color.white;

    /// <summary>Which frame of the face is shown, as a fraction of the animation from 0 to 1.</summary>
    public float moment { get; set; }

    /// <summary>Emits particles such as tears or steam at these positions. Particles on the left side are mirrored.</summary>
    public void Emit(Spray? spray, params Vector2[] positions)
    {
        if (this.spray != spray)
        {
            foreach (var emitter in emitters) emitter.Destroy();
            this.spray = spray;
            emitters = [.. positions.Select(position => Add(new Emitter(spray!) { position = position, scale = new(position.x < 0 ? -1 : 1, 1) }))];
        }
        foreach (var emitter in emitters) emitter.Play();
    }

    protected override void Draw(Painter painter)
    {
        if (info is not { view.Length: > 0 }) return;
        var picture = info.view[(int)(moment * info.view.Length) % info.view.Length];
        painter.Draw(painter.pictures.Get(picture), rect, Color.white, ownerColor, colorMode);
    }
}
