/*
 * Keeps four arrow buttons at the screen edges in step with the scrolling. In each frame every
 * arrow is shown or hidden, coloured, and asked whether it is held, and a held arrow pushes the
 * view to its side.
 */
using KX;
using KX.Content;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>Arrows at the edges of the screen where the map continues. Pointing at an arrow moves the view in its direction.</summary>
internal sealed class ScrollArrowsComponent : WindowComponent
{
    private readonly GameplayComponent gameplay;
    /// <summary>
    /// The side is a direction on the map, where y points up, so the upper arrow has (0, 1).
    /// </summary>
    private readonly (Vector2 side, ScrollArrow button)[] buttons;

    public ScrollArrowsComponent(GameplayComponent gameplay)
    {
        this.gameplay = gameplay;
        layout = StackLayout.instance;
        buttons =
        [
            (new(-1, 0), Create("icon/left", Align.Start, Align.Center)), (new(1, 0), Create("icon/arrow", Align.End, Align.Center)),
            (new(0, 1), Create("icon/up", Align.Center, Align.Start)), (new(0, -1), Create("icon/down", Align.Center, Align.End)),
        ];
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        foreach (var (side, button) in buttons)
        {
            // An arrow disappears when the view reaches that edge of the map, and all of them
            // while a gamepad is in use.
            button.SetShown(gameplay.scrolling.CanGo(side) && LastInputDevice.current != InputDevice.Gamepad);
            button.SetColor(gameplay.scrolling.isKnown ? null : Theme.accent); // no highlight once the player has moved the view
            // Pushes again in each frame, so the view keeps moving for as long as the arrow is
            // held.
            if (button.isHeld) gameplay.scrolling.Push(side);
        }
    }

    private ScrollArrow Create(PictureId icon, Align x, Align y) => Add(new ScrollArrow(icon).Align(x, y));

    private sealed class ScrollArrow : ButtonComponent
    {
        public ScrollArrow(PictureId picture)
        {
            kind = ButtonKind.Card;
            skipsNavigation = true;
            sound = default;
            (padding, box.minimum) = ((4, 4, 4, 10), new(44, 56));
            SetIcon(picture);
            icon.Size(28, 28);
        }

        /// <summary>
        /// Pointing is enough, without a press. An inactive arrow doesn't count, even if the
        /// pointer is still over it.
        /// </summary>
        public bool isHeld => active && (isPointedAt || isDown);
    }
}
