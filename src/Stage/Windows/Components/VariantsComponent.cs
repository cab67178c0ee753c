using KX.Content;
using Stage.Drawing;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows.Layout;

namespace Stage.Windows.Components;

/// <summary>A selector: shows one item of a list, with an arrow to each side that leads to the next.</summary>
public class VariantsComponent : WindowComponent
{
    private Action<int>? callback;
    private string[] items = [];

    public VariantsComponent()
    {
        layout = new LineLayout(false, Theme.smallGap);
        left = Add(Arrow("icon/left", MoveLeft));
        var plate = Add(new PanelComponent(PanelKind.Hollow)).Grow().Padding((Theme.gap, 4));
        text = plate.Add(new ItemComponent { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 2, bestFit = true });
        right = Add(Arrow("icon/arrow", MoveRight));
    }

    private sealed class ArrowComponent : ButtonComponent;

    private sealed class ItemComponent : TextComponent
    {
        public override string? description => null;
    }

    /// <summary>Whether a step past either end goes on at the other.</summary>
    public bool repeatAfterBorder { get; set; }

    /// <summary>Heard at each move.</summary>
    public SoundId sfxOnClick { get; set; } = Theme.pressSound;

    public TextComponent text { get; }
    public ButtonComponent left { get; }
    public ButtonComponent right { get; }

    public int currentIndex { get; private set; } = -1;

    public bool interactable { get; private set; } = true;

    public override bool isSelectable => interactable;
    public override string? description => $"selector \"{text.text}\"";

    public void SetItems(string[] items) => this.items = items;

    public void SetCallback(Action<int>? callback) => this.callback = callback;

    /// <summary>Goes to an item, even while the player may not.</summary>
    public virtual void Select(int index) => Move(index, true);

    /// <summary>Shows an item, or the nearest there is, without a sound and without telling anyone.</summary>
    public void SetSilently(int index)
    {
        if (index < 0) index = repeatAfterBorder ? items.Length - 1 : 0;
        else if (index >= items.Length) index = repeatAfterBorder ? 0 : items.Length - 1;
        currentIndex = index;

        var isValid = index >= 0 && index < items.Length;
        text.SetValue(isValid ? items[index] : "");
        EnableArrows(interactable && isValid);
    }

    public void MoveLeft() => Move(currentIndex - 1, false);
    public void MoveRight() => Move(currentIndex + 1, false);

    public virtual void SetEnabledState(bool state)
    {
        interactable = state;
        EnableArrows(state);
    }

    public override bool isChangedBySides => interactable;

    /// <summary>Left and right change the item instead of leading away.</summary>
    public override bool OnKey(Key key, bool repeated)
    {
        if (key == Key.Left) left.OnClick();
        else if (key == Key.Right) right.OnClick();
        else return false;
        return true;
    }

    private void Move(int index, bool forced)
    {
        if (!forced && !interactable) return;
        if (interactable) Sound.Play(sfxOnClick);
        SetSilently(index);
        callback?.Invoke(currentIndex);
    }

    private void EnableArrows(bool state)
    {
        left.SetEnabledState(state);
        right.SetEnabledState(state);
    }

    private static ArrowComponent Arrow(PictureId picture, Action step)
    {
        var arrow = new ArrowComponent { sound = default, skipsNavigation = true };
        arrow.SetIcon(picture);
        arrow.SetCallback(step);
        return arrow.Size(60, 60);
    }
}
