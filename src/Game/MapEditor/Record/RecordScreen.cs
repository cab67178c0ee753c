/*
 * Lets the user search, fold and edit the fields of a map's record in a list of rows. An edit goes
 * from a RecordRow through Change to the RecordTree and on to the EditedMap. When that reports a
 * change, ShowState reads the tree again and fills the rows. Searching and folding only choose
 * other rows of the nodes already read. OnParametersPass has to run before OnInit and before the
 * first row is made, since both need its values.
 */
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Managers;
using VL2.UI;

namespace VL2.MapEditor.Record;

/// <summary>An editor for the fields of a map's record, meant for developers.</summary>
public sealed class RecordScreen : Container
{
    private const float RowHeight = 50;

    private EditedMap edited = null!;
    private RecordTree tree = null!;
    private InputFieldComponent search = null!;
    private ButtonComponent undo = null!, redo = null!, done = null!;
    private ListViewComponent list = null!;
    private TextComponent errorText = null!;

    public void OnParametersPass(EditedMap edited) => (this.edited, tree) = (edited, new(edited));

    public override void OnInit()
    {
        base.OnInit();
        edited.Changed += ShowState;
        search.Changed += Find;
        undo.SetCallback(edited.Undo);
        redo.SetCallback(edited.Redo);
        done.SetCallback(() => Hide());
        ShowState();
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        // Otherwise the EditedMap would keep the hidden screen in memory and go on calling it.
        edited.Changed -= ShowState;
    }

    public override bool OnKey(Key key, bool repeated)
    {
        var isWithControl = Keyboard.IsDown(Key.Control);
        if (key == Key.Z && isWithControl) edited.Undo();
        else if (key == Key.Y && isWithControl) edited.Redo();
        else return base.OnKey(key, repeated);
        return true;
    }

    /// <summary>Filters the fields by their names and values.</summary>
    public void Search(string words) => Find(search.text = words);

    protected override void BuildLayout(UiBuilder ui)
    {
        search = ui.InputField("Editor|Search").Grow().Align(Align.Stretch, Align.Center);
        undo = ui.Sign("icon/undo", "Editor|Undo");
        redo = ui.Sign("icon/redo", "Editor|Redo");
        done = ui.NextButton("Options|Done");
        list = ui.ListView(() => new RecordRow(tree, Change, Toggle, Read));
        list.rowHeight = RowHeight;
        errorText = ui.Text();
        errorText.color = Theme.badInk;
        errorText.active = false;
        ui.Page("Editor|Record", ui.Panel(ui.Row(search, undo, redo, done), list, errorText));
    }

    private void Find(string words)
    {
        // Setting this rebuilds tree.rows. A text of spaces becomes empty and so ends the search.
        tree.wanted = words.Trim();
        ShowRows();
    }

    private void ShowState()
    {
        // Comes first, because the existing nodes still hold the values of the earlier state.
        tree.Read();
        undo.SetEnabledState(edited.canUndo);
        redo.SetEnabledState(edited.canRedo);
        ShowRows();
    }

    /// <summary>
    /// The function looks up tree.rows at each call, as the tree puts a new list there whenever it
    /// rebuilds.
    /// </summary>
    private void ShowRows() => list.SetItems<RecordRow>(tree.rows.Count, (row, index) => row.Show(tree.rows[index]));

    private void Toggle(RecordNode group)
    {
        tree.Toggle(group);
        ShowRows();
    }

    private void Change(RecordNode node, Action<RecordNode> change)
    {
        // A row calls Read before Change, and Change only if there is a value, so this clears the
        // error of an earlier attempt.
        errorText.active = false;
        tree.Change(node, change);
    }

    /// <summary>Parses a value. If it is invalid, an error is shown and nothing changes.</summary>
    private object? Read(string text, Type type)
    {
        try
        {
            return DatabaseManager.instance.mapFiles.ReadValue(text, type);
        }
        catch (InvalidDataException error)
        {
            errorText.active = true;
            errorText.SetValue(error.Message);
            return null;
        }
    }
}
