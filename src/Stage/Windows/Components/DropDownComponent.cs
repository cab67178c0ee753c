using Stage.Drawing;
using Stage.Windows.Layout;

namespace Stage.Windows.Components;

/// <summary>Shows the selected item of a list, and opens the list when pressed.</summary>
public class DropDownComponent : ButtonComponent
{
    private Func<string[]> write = () => [];
    private string[] items = [];
    private Action<int>? callback;
    private OverlayComponent? open;

    public DropDownComponent()
    {
        SetIcon("icon/down");
        Add(icon); // moves the icon to the right of the text
        layout = LineLayout.Row(Theme.smallGap);
        label.textAlign = TextAlign.Left;
        label.Grow();
        box.minimum = new(240, Theme.buttonHeight);
    }

    public int value { get; private set; } = -1;

    public void SetCallback(Action<int>? callback) => this.callback = callback;

    /// <param name="write">Returns the items. Called again when the language changes.</param>
    public void SetItems(Func<string[]> write, int value = 0)
    {
        items = (this.write = write)();
        SetWithoutNotify(value);
    }

    /// <summary>Sets the value without calling the callback.</summary>
    public void SetWithoutNotify(int value)
    {
        this.value = value;
        ShowChosen();
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        items = write();
        ShowChosen();
    }

    public override bool OnClick()
    {
        if (!base.OnClick()) return false;
        var column = new Group { layout = LineLayout.Column(4) };
        for (var i = 0; i < items.Length; i++) column.Add(Item(i));
        var panel = new PanelComponent(PanelKind.Wood).Padding((12, 12, 12, 20));
        panel.Add(new ScrollComponent(column));
        open = window!.AddPart(new OverlayComponent(this, panel));
        WindowInput.Select(column.Children.ElementAtOrDefault(Math.Max(0, value)) as WindowObject); // the keys now control the list
        return true;
    }

    /// <summary>Shows on the button what is selected.</summary>
    protected virtual void ShowChosen() => SetValue(items.ElementAtOrDefault(value));

    protected string GetItem(int index) => items[index];

    protected virtual bool IsChosen(int index) => index == value;

    /// <param name="item">The pressed button of the list.</param>
    protected virtual void Choose(int index, ButtonComponent item)
    {
        open?.Close();
        SetWithoutNotify(index);
        OnChosen(index);
    }

    protected void OnChosen(int index) => callback?.Invoke(index);

    protected void Mark(ButtonComponent item, int index) => item.kind = IsChosen(index) ? ButtonKind.Next : ButtonKind.Quiet;

    private ButtonComponent Item(int index)
    {
        var item = new ButtonComponent().MinHeight(52);
        Mark(item, index);
        item.SetValue(items[index]);
        item.SetCallback(() => Choose(index, item));
        return item;
    }
}
