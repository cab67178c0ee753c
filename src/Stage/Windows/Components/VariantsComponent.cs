using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

/// <summary>A selector that shows one item of a list, between arrows to the previous and the next one.</summary>
public class VariantsComponent : WindowComponent, ISurface
{
    private const float Height = 54, ArrowWidth = 48;

    /// <summary>The opacity of an arrow that has no further item in its direction.</summary>
    private const float EndAlpha = 0.3f;

    private ButtonSurface? board;
    private Action<int>? callback;
    private Func<string[]> write = () => [];
    private string[] items = [];

    public VariantsComponent()
    {
        layout = LineLayout.Row(0);
        box.minimum = new(0, Height);
        left = Add(Arrow("icon/left", MoveLeft));
        text = Add(new ItemComponent { role = TextRole.Button, textAlign = TextAlign.Center, maxLines = 1, bestFit = true }.Grow()
            .Margin((4, 2, 4, 2 + ButtonSurface.Lip)));
        right = Add(Arrow("icon/arrow", MoveRight));
    }

    /// <summary>An arrow at one end of the panel. Only the arrow lights up or darkens, not the whole panel.</summary>
    private sealed class ArrowComponent : ButtonComponent
    {
        protected override void Draw(Painter painter)
        {
            base.Draw(painter);
            var shade = state switch { ButtonState.Highlighted => Theme.chalk, ButtonState.Pressed => Theme.outline, _ => Color.clear };
            if (shade.a > 0)
                painter.Fill(new Rect(0, 0, size.x, size.y - ButtonSurface.Lip).Inset(Theme.line + 2), shade.WithAlpha(0.25f), Theme.slotRadius);
        }
    }

    private sealed class ItemComponent : TextComponent
    {
        public override string? description => null;
    }

    /// <summary>Whether the list wraps around at its ends.</summary>
    public bool repeatAfterBorder
    {
        get;
        set
        {
            field = value;
            ShowEnds();
        }
    }

    /// <summary>The sound for selecting an item.</summary>
    public SoundId sfxOnClick { get; set; } = Theme.pressSound;

    public TextComponent text { get; }
    public ButtonComponent left { get; }
    public ButtonComponent right { get; }

    public int currentIndex { get; private set; } = -1;

    public bool interactable { get; private set; } = true;

    public Color ink => Theme.chalk;
    public Color paleInk => Theme.chalk;

    public override bool takesPointer => true;
    public override bool isSelectable => interactable;
    public override string? description => $"selector \"{text.text}\"";

    /// <param name="write">Returns the items. Called again when the language changes.</param>
    public void SetItems(Func<string[]> write)
    {
        items = (this.write = write)();
        ShowEnds();
    }

    public void SetCallback(Action<int>? callback) => this.callback = callback;

    /// <summary>Selects an item, even while the player can't change the selection.</summary>
    public virtual void Select(int index) => Move(index, true);

    /// <summary>
    /// Shows an item without a sound or callback. An index outside the list shows the nearest item, or the one at the other end if the list wraps
    /// around.
    /// </summary>
    public void SetWithoutNotify(int index)
    {
        if (index < 0) index = repeatAfterBorder ? items.Length - 1 : 0;
        else if (index >= items.Length) index = repeatAfterBorder ? 0 : items.Length - 1;
        currentIndex = index;

        var isValid = index >= 0 && index < items.Length;
        ShowItem();
        ShowEnds();
        EnableArrows(interactable && isValid);
    }

    public void MoveLeft() => Move(currentIndex - 1, false);
    public void MoveRight() => Move(currentIndex + 1, false);

    public virtual void SetEnabledState(bool state)
    {
        interactable = state;
        EnableArrows(state);
    }

    public override bool OnPointerDown(PointerEvent press) => press.button == 0;

    /// <summary>A click between the arrows counts as a click on the nearer arrow, which makes the arrows easier to hit.</summary>
    public override bool OnPointerClicked(PointerEvent click) => (ToLocal(click.position).x < size.x / 2 ? left : right).OnClick();

    public override bool usesLeftRight => interactable;

    /// <summary>Left and right change the item instead of moving the selection.</summary>
    public override bool OnKey(Key key, bool repeated)
    {
        if (key == Key.Left) left.OnClick();
        else if (key == Key.Right) right.OnClick();
        else return false;
        return true;
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        items = write();
        ShowItem();
    }

    protected override void Draw(Painter painter)
    {
        var color = interactable ? Theme.quiet : Theme.disabled;
        if (board?.color != color) board = new(color, Theme.buttonRadius, isDown: false);
        painter.Draw(board, rect, Color.white);
    }

    private void Move(int index, bool forced)
    {
        if (!forced && !interactable) return;
        if (interactable) Sound.Play(sfxOnClick);
        SetWithoutNotify(index);
        callback?.Invoke(currentIndex);
    }

    private void ShowItem() => text.SetValue(items.ElementAtOrDefault(currentIndex));

    /// <summary>Makes an arrow paler if there is no further item in its direction.</summary>
    private void ShowEnds()
    {
        left.icon.alpha = repeatAfterBorder || currentIndex > 0 ? 1 : EndAlpha;
        right.icon.alpha = repeatAfterBorder || currentIndex < items.Length - 1 ? 1 : EndAlpha;
    }

    private void EnableArrows(bool state)
    {
        left.SetEnabledState(state);
        right.SetEnabledState(state);
    }

    private static ArrowComponent Arrow(PictureId picture, Action step)
    {
        var arrow = new ArrowComponent { kind = ButtonKind.Bare, sound = default, skipsNavigation = true };
        arrow.SetIcon(picture);
        arrow.SetCallback(step);
        return arrow.Padding((8, 4, 8, 4 + ButtonSurface.Lip)).Size(ArrowWidth, Height);
    }
}
