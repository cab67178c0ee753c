/*
 * Shows one RecordNode at a time in a row that can be reused: the constructor builds each control
 * once, and Show activates those that suit the node. The callbacks read the field node when they
 * run, so they act on the node shown last. Edits aren't written to that node here. They are handed
 * as functions to change, and RecordTree runs them on the node with the same path in the map being
 * edited.
 */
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
    private RecordNode node = null!;
    private FieldChoice[] choices = [];

    /// <param name="change">Applies a change to a field.</param>
    public RecordRow(RecordTree tree, Action<RecordNode, Action<RecordNode>> change, Action<RecordNode> toggle, Func<string, Type, object?> read)
    {
        (this.tree, this.change) = (tree, change);
        layout = LineLayout.Row(Theme.smallGap);
        Add(margin);
        Add(fold.Size(Height, Height).Align(Align.Center)).SetCallback(() => toggle(node));
        Add(caption.Grow().Align(Align.Stretch, Align.Center));
        Add(isOn.Align(Align.Center)).SetCallback(value => change(node, node => node.Set(value)));
        Add(choice.Size(ValueWidth, Height).Align(Align.Center)).SetCallback(index => Put(choices[index].make()));
        Add(text.Size(ValueWidth, Height).Align(Align.Center)).EndEdit += written =>
        {
            // Unchanged text is skipped, so leaving the field causes no edit. A null from read, as
            // after invalid text, leaves the value alone too.
            if (written != Write(node) && read(written, node.type) is { } value) Put(value);
        };
        Add(add.Size(Height, Height).Align(Align.Center)).SetCallback(AddItem);
        Add(remove.Size(Height, Height).Align(Align.Center)).SetCallback(() => change(node, node => node.Remove()));
        add.SetValue("+");
        remove.SetIcon("icon/close");
    }

    public void Show(RecordNode node)
    {
        this.node = node;
        var isList = node is { isGroup: true, value: System.Collections.IList };
        // Bools use the checkbox and lists the add button, so no choices are looked up for them.
        choices = node.value is bool || isList ? [] : FieldChoice.FindAll(node);
        margin.Width(node.depth * Step);
        fold.active = node.isGroup;
        fold.SetIcon(tree.IsOpen(node) ? "icon/down" : "icon/arrow");
        caption.SetValue(isList ? $"{node.name} ({((System.Collections.ICollection)node.value!).Count})" : node.name);
        caption.color = node.isDefault ? Theme.paleInk : Theme.ink;
        isOn.active = node.value is bool;
        // Showing a value must not count as an edit, so the callback isn't triggered.
        if (node.value is bool value) isOn.SetWithoutNotify(value);
        // Takes 2 to 80 choices. With 0, 1 or 81, the text field is used instead, unless the node
        // is a group.
        choice.active = choices.Length is > 1 and <= MaxChoices;
        if (choice.active) ShowChoices();
        text.active = !isOn.active && !choice.active && !node.isGroup;
        text.text = text.active ? Write(node) : "";
        add.active = isList;
        remove.active = node.isItem;
        InvalidateLayout();
    }

    private static string Write(RecordNode node) => node.value == null ? "" : FieldChoice.GetLabel(node);

    private void ShowChoices()
    {
        var now = FieldChoice.GetLabel(node);
        var labels = Array.ConvertAll(choices, choice => choice.label);
        choice.SetItems(() => labels, Array.IndexOf(labels, now));
        // The current value may be missing from the choices, such as a number without an entry in
        // IntPopup. IndexOf then gives -1, and the value's own text is shown.
        if (choice.value < 0) choice.SetValue(now);
    }

    /// <summary>
    /// The inner node is the one that change passes in, not the row's field of that name.
    /// </summary>
    private void Put(object? value) => change(node, node => node.Set(value));

    private void AddItem()
    {
        // Open only notes the path and doesn't rebuild the rows, so it comes before the change
        // that leads to a new reading.
        tree.Open(node);
        change(node, node => node.AddItem(FieldChoice.MakeItem(node.itemType)));
    }
}
