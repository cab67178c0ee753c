using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.MapEditor.Record;

/// <summary>A row of the record editor with the name of a field and the control for its value.</summary>
internal sealed class RecordRow : WindowComponent
{
    private const float Step = 28, ValueWidth = 560, Height = 44;

    /// <summary>The greatest number of values for a drop-down list. If there are more, the player has to type the value's name.</summary>
    private const int MaxChoices = 80;

    private readonly Group margin = new();
    private readonly ButtonComponent fold = new() { kind = ButtonKind.Bare, meaning = "Editor|Open" };
    private readonly TextComponent caption = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly CheckboxComponent isOn = new();
    private readonly DropDownComponent choice = new();
    private readonly InputFieldComponent text = new();
    private readonly ButtonComponent add = new() { meaning = "Editor|AddItem" }, remove = new() { meaning = "Editor|Remove" };
    private readonly RecordTree tree;
    private readonly Action<RecordNode, Action<RecordNode>> change;
    private RecordNode part = null!;
    private FieldChoice[] choices = [];

    /// <param name="change">Applies a change to a field.</param>
    public RecordRow(RecordTree tree, Action<RecordNode, Action<RecordNode>> change, Action<RecordNode> toggle, Func<string, Type, object?> read)
    {
        (this.tree, this.change) = (tree, change);
        layout = LineLayout.Row(Theme.smallGap);
        Add(margin);
        Add(fold.Size(Height, Height).Align(Align.Center)).SetCallback(() => toggle(part));
        Add(caption.Grow().Align(Align.Stretch, Align.Center));
        Add(isOn.Align(Align.Center)).SetCallback(value => change(part, part => part.Set(value)));
        Add(choice.Size(ValueWidth, Height).Align(Align.Center)).SetCallback(index => Put(choices[index].make()));
        Add(text.Size(ValueWidth, Height).Align(Align.Center)).EndEdit += written =>
        {
            if (written != Write(part) && read(written, part.type) is { } value) Put(value);
        };
        Add(add.Size(Height, Height).Align(Align.Center)).SetCallback(AddItem);
        Add(remove.Size(Height, Height).Align(Align.Center)).SetCallback(() => change(part, part => part.Remove()));
        add.SetValue("+");
        remove.SetIcon("icon/close");
    }

    public void Show(RecordNode part)
    {
        this.part = part;
        var isList = part is { isGroup: true, value: System.Collections.IList };
        choices = part.value is bool || isList ? [] : FieldChoice.FindAll(part);
        margin.Width(part.depth * Step);
        fold.active = part.isGroup;
        fold.SetIcon(tree.IsOpen(part) ? "icon/down" : "icon/arrow");
        caption.SetValue(isList ? $"{part.name} ({((System.Collections.ICollection)part.value!).Count})" : part.name);
        caption.color = part.isDefault ? Theme.paleInk : Theme.ink;
        isOn.active = part.value is bool;
        if (part.value is bool value) isOn.SetWithoutNotify(value);
        choice.active = choices.Length is > 1 and <= MaxChoices;
        if (choice.active) ShowChoices();
        text.active = !isOn.active && !choice.active && !part.isGroup;
        text.text = text.active ? Write(part) : "";
        add.active = isList;
        remove.active = part.isItem;
        InvalidateLayout();
    }

    private static string Write(RecordNode part) => part.value == null ? "" : FieldChoice.GetLabel(part);

    private void ShowChoices()
    {
        var now = FieldChoice.GetLabel(part);
        var labels = Array.ConvertAll(choices, choice => choice.label);
        choice.SetItems(() => labels, Array.IndexOf(labels, now));
        if (choice.value < 0) choice.SetValue(now);
    }

    private void Put(object? value) => change(part, part => part.Set(value));

    private void AddItem()
    {
        tree.Open(part);
        change(part, part => part.AddItem(FieldChoice.MakeItem(part.itemType)));
    }
}
