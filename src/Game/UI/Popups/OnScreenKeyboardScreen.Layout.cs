/*
 * Builds the keyboard's popup: the text line, a grid of 3 rows with 12 letter buttons each, and
 * the row of control buttons. The letter buttons stay blank here, because Show gives them their
 * letters and callbacks for each page.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.UI.Popups;

public sealed partial class OnScreenKeyboardScreen
{
    private const float Width = 960, KeySize = 60;

    /// <summary>The size of a page, large enough for the longest alphabet.</summary>
    private const int Rows = 3, Columns = 12;

    /// <summary>
    /// The index matters: Show puts the part of a page before its first space into row 0, and so
    /// on.
    /// </summary>
    private readonly Group[] rows = new Group[Rows];
    private InputFieldComponent line = null!;
    private ButtonComponent capitals = null!, turn = null!, space = null!, done = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        line = ui.InputField();
        line.skipsNavigation = true;
        for (var i = 0; i < Rows; i++) rows[i] = BuildRow();
        capitals = ui.Button().MinWidth(KeySize);
        turn = ui.Button().MinWidth(KeySize);
        capitals.SetValue("Aa");
        space = ui.Button("Letters|Space").Grow();
        done = ui.NextButton("Options|Done");
        ui.Popup(Width, line, ui.Column(rows), ui.Row(capitals, turn, space, done));
        ui.Module(new BackgroundCloseable());
    }

    private static Group BuildRow()
    {
        var row = new Group { layout = LineLayout.Row(Theme.smallGap, Align.Center) };
        // Twelve keys of 60 take 720 of the popup's 960, which leaves 240 for gaps and edges.
        for (var i = 0; i < Columns; i++) row.Add(new ButtonComponent().MinWidth(0).MinHeight(0).Size(KeySize, KeySize));
        return row;
    }
}
