using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.DeveloperConsole;

/// <summary>All lines of the console, each as high as its text needs.</summary>
internal sealed class ConsoleViewComponent(CommandLine console) : ListViewComponent
{
    private const float HeightPadding = 8;

    private int shownChanges = -1;

    protected override float GetRowHeight(int row)
        => Fonts.Layout(console.lines[row].text, Theme.small, size.x - barRoom).size.y + HeightPadding;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (shownChanges == console.changes || size.x <= 0) return;
        shownChanges = console.changes;
        SetItems<ConsoleCellComponent>(console.lines.Count, (cell, row) => cell.SetLine(console.lines[row]));
        window?.UpdateLayout();
        normalizedPosition = default;
    }
}
