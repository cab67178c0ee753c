using Stage.Drawing;
using Stage.Windows.Layout;

namespace Stage.Windows.Components;

/// <summary>Shows the chosen item of a list, and all of them when pressed.</summary>
public class DropDownComponent : ButtonComponent
{
    private string[] items = [];
    private Action<int>? chosen;
    private OverlayComponent? open;

    public DropDownComponent()
    {
        SetIcon("icon/down");
        Add(icon); // behind the text
        layout = new LineLayout(false, Theme.smallGap);
        label.textAlign = TextAlign.Left;
        label.Grow();
        box.minimum = new(240, Theme.buttonHeight);
    }

    public int value { get; private set; } = -1;

    public void SetCallback(Action<int>? callback) => chosen = callback;

    public void SetItems(string[] items, int value = 0)
    {
        this.items = items;
        SetSilently(value);
    }

    /// <summary>Sets it without telling anyone.</summary>
    public void SetSilently(int value)
    {
        this.value = value;
        SetValue(value >= 0 && value < items.Length ? items[value] : "");
    }

    public override bool OnClick()
    {
        if (!base.OnClick()) return false;
        var column = new Group { layout = new LineLayout(true, 4) };
        for (var i = 0; i < items.Length; i++) column.Add(Item(i));
        var panel = new PanelComponent(PanelKind.Wood).Padding((12, 12, 12, 20));
        panel.Add(new ScrollComponent(column));
        open = window!.AddPart(new OverlayComponent(this, panel));
        WindowInput.Select(column.Children.ElementAtOrDefault(Math.Max(0, value)) as WindowObject); // now it has the keys
        return true;
    }

    private ButtonComponent Item(int index)
    {
        var item = new ButtonComponent { kind = index == value ? ButtonKind.Next : ButtonKind.Quiet }.MinHeight(52);
        item.SetValue(items[index]);
        item.SetCallback(() => Choose(index));
        return item;
    }

    private void Choose(int index)
    {
        open?.Close();
        SetSilently(index);
        chosen?.Invoke(index);
    }
}
