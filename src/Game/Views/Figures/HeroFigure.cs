using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Views;

/// <summary>An animated hero. Only the hero's area is redrawn, and not in every frame.</summary>
internal sealed class HeroFigure : WindowComponent, IForegroundFigure
{
    /// <summary>The minimum number of seconds between two frames of the animation.</summary>
    public const float StepTime = 1 / 12f;

    /// <summary>Seconds after which a pointer that doesn't move no longer attracts the hero's attention.</summary>
    private const float Curiosity = 2.5f;

    private Puppet? puppet;
    private HeroAnimation animation = new();
    private Vector2 pointer;
    private bool hasMoved;
    private float time, pointerTime = Curiosity;

    public PictureId picture
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Forget();
            animation = new();
        }
    }

    public ColorMode colorMode { get; set; }

    /// <summary>The colour of the light behind the hero; null for no light.</summary>
    public Color? rim { get; set; }

    /// <summary>The direction in which the hero looks, with coordinates from -1 to 1; null to look at the pointer.</summary>
    public Vector2? interest { get; set; }

    /// <summary>The area that the head and chest cover. Beside it, the land is visible.</summary>
    public Rect body => new(size.x * 0.22f, size.y * 0.14f, size.x * 0.56f, size.y * 0.86f);

    /// <inheritdoc cref="HeroAnimation.isAtWork"/>
    public bool isAtWork { get => animation.isAtWork; set => animation.isAtWork = value; }

    /// <inheritdoc cref="HeroAnimation.progress"/>
    public float progress => animation.progress;

    public void Greet() => animation.Greet();
    public void Rejoice() => animation.Rejoice();
    public void Grieve() => animation.Grieve();

    /// <summary>
    /// Returns the direction from the hero to a position on the stage, with a length of at most 1; null while the hero has no size.
    /// </summary>
    public Vector2? FindWay(Vector2 target)
    {
        var bounds = placeOnStage;
        if (bounds.width <= 0) return null;
        var delta = (target - bounds.center) / bounds.width;
        return delta / MathF.Max(1, delta.magnitude);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        time += Frame.UnscaledDeltaTime;
        if (time < (animation.isCalm && Pointers.mouse == pointer ? 2 * StepTime : StepTime)) return;
        animation.Step(time, interest ?? FindSight(time), LastInputDevice.isIdle);
        time = 0;
        hasMoved = true;
    }

    public override void DrawTree(Painter painter)
    {
        if (!active || picture.isEmpty || size.x <= 0) return;
        var reach = size.x * Puppet.Reach / 240;
        painter.BeginRepaintRegion(new(position.x - reach, position.y - reach, size.x + 2 * reach, size.y + reach));
        base.DrawTree(painter);
        painter.EndRepaintRegion();
    }

    protected override void Draw(Painter painter)
    {
        if (puppet == null)
        {
            puppet = new(painter.pictures, picture);
            animation.gestures = puppet.gestures;
            hasMoved = true;
        }
        if (hasMoved) animation.Pose(puppet);
        hasMoved = false;
        puppet.rimColor = rim;
        painter.Draw(puppet, rect, Color.white, colorMode);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Forget();
    }

    private void Forget()
    {
        puppet?.Dispose();
        puppet = null;
    }

    /// <summary>The direction from the hero to the pointer; null if the pointer hasn't moved for some time.</summary>
    private Vector2? FindSight(float seconds)
    {
        pointerTime = Pointers.mouse == pointer ? pointerTime + seconds : 0;
        pointer = Pointers.mouse;
        return pointerTime >= Curiosity ? null : FindWay(pointer);
    }
}
