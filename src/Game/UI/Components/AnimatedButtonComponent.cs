using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.UI.Components;

/// <summary>A button with an animation for unlocked features: it flies to the centre of the screen and grows, then turns around and fades.</summary>
public class AnimatedButtonComponent : ButtonComponent
{
    private const float FlyTime = 0.7f, TurnTime = 0.6f, FlownScale = 1.2f, LastScale = 2;

    private bool isAway;

    /// <param name="onReady">Called when the button has reached the centre.</param>
    /// <param name="onComplete">Called when the button is turned by 90 degrees and thus invisible.</param>
    public void ShowOpenAnimation(Action? onReady, Action? onComplete)
        => WindowSystem.Show<FlyingButtonScreen>(screen => screen.OnParametersPass(this, onReady, onComplete));

    /// <summary>Leaves the button's place empty while the button flies.</summary>
    public override void DrawTree(Painter painter)
    {
        if (!isAway) base.DrawTree(painter);
    }

    /// <summary>An overlay, so that the button can leave its own window. It blocks clicks on everything below.</summary>
    private sealed class FlyingButtonScreen : LayoutWindow
    {
        private readonly Flight flight = new();

        public FlyingButtonScreen() => isOverlay = showsAtOnce = true;

        public void OnParametersPass(AnimatedButtonComponent button, Action? onReady, Action? onComplete)
        {
            flight.button = button;
            Tweener.addTween(flight, FlyTime, 0, 1).ease(Ease.OutBack).onUpdate(way => flight.way = way).onComplete(onReady);
            Tweener.addTween(flight, TurnTime / 2, 0, 0.5f).delay(FlyTime).onUpdate(Turn).onComplete(onComplete);
            Tweener.addTween(flight, TurnTime / 2, 0.5f, 1).delay(FlyTime + TurnTime / 2).onUpdate(Turn).onComplete(() => HideAtOnce());

            void Turn(float turn) => flight.turn = turn;
        }

        public override void OnHideBegin()
        {
            base.OnHideBegin();
            Tweener.removeTweens(flight);
        }

        protected override void BuildLayout(UiBuilder ui) => ui.Root(flight);
    }

    private sealed class Flight : WindowComponent
    {
        public AnimatedButtonComponent? button;
        public float way, turn;

        public override bool takesPointer => true;

        public override bool OnPointerDown(PointerEvent press) => true;

        protected override void Draw(Painter painter)
        {
            if (button is not { isActiveInTree: true }) return;
            var bounds = button.placeOnStage;
            var middle = Vector2.Lerp(ToLocal(bounds.center), size / 2, way);
            var height = 1 + (FlownScale - 1) * way + (LastScale - FlownScale) * turn;
            var width = height * MathF.Cos(turn * MathF.PI);
            var start = button.position + button.size / 2;
            button.isAway = false;
            painter.Push(new(width, 0, 0, height, middle.x - start.x * width, middle.y - start.y * height), 1 - turn);
            button.DrawTree(painter);
            painter.Pop();
            button.isAway = true;
        }

        protected override void OnDestroyed()
        {
            base.OnDestroyed();
            button?.isAway = false;
        }
    }
}
