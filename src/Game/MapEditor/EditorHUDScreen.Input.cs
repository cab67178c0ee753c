using KX;
using KX.Content;
using Stage.Input;
using Stage.Windows;
using VL2.MapEditor.EditorTools;
using VL2.MapEditor.Panels;
using VL2.UI.Prompts;

namespace VL2.MapEditor;

public sealed partial class EditorHUDScreen
{
    internal override ButtonPrompt[] ownPrompts => WindowInput.Selected == null
        ? [new(useOfTool, PadButton.South), new("Editor|ToBoards", PadButton.Up, PadButton.Down), .. promptsOfTool]
        : WindowInput.Selected.usesLeftRight ? [] : [new("Editor|ToLand", PadButton.LeftStick)];

    private LocalizationKey useOfTool
        => canvas.tool switch { DrawingTool => "Editor|HoldToDraw", PlacementTool => "Editor|PutHere", _ => "Editor|Hold" };

    private ButtonPrompt[] promptsOfTool => canvas.tool != selectionTool ? [new("Prompt|PutAway", PadButton.East)]
        : edited.canUndo ? [new("Editor|Undo", PadButton.LeftShoulder)] : [];

    /// <summary>
    /// Handles keys, and the gamepad's directions, which arrive as arrow keys. The left stick controls the cursor on the map. The directional pad
    /// selects buttons on the panels.
    /// </summary>
    public override bool OnKey(Key key, bool repeated)
    {
        if (key is Key.Left or Key.Right or Key.Up or Key.Down && Pad.any.left != Vector2.zero)
        {
            canvas.FocusMap();
            return true;
        }
        if (LastInputDevice.current == InputDevice.Keyboard)
        {
            if (HandleMapKeys(key, repeated)) return true;
        }
        else if (key is Key.Up or Key.Down && WindowInput.Selected == null)
        {
            SelectPanel(isUp: key == Key.Up);
            return true;
        }
        var isWithControl = Keyboard.IsDown(Key.Control);
        if (key == Key.Z && isWithControl) selectionTool.Follow(edited.Undo);
        else if (key == Key.Y && isWithControl) selectionTool.Follow(edited.Redo);
        else if (key == Key.C && isWithControl) selectionPanel.Copy();
        else if (key == Key.Delete) selectionPanel.Remove();
        // only the next press closes the editor
        else if (key == Key.Escape && (canvas.tool != selectionTool || selectionPanel.active)) toolbox.Empty();
        else return base.OnKey(key, repeated);
        return true;
    }

    public override bool OnPadButton(PadButton button)
    {
        if (button == PadButton.LeftShoulder) selectionTool.Follow(edited.Undo);
        else if (button == PadButton.RightShoulder) selectionTool.Follow(edited.Redo);
        else if (button == PadButton.South && WindowInput.Selected == null) canvas.Hold();
        else return base.OnPadButton(button);
        return true;
    }

    /// <summary>
    /// Controls the map by keyboard: the arrow keys move the cursor, Enter uses the tool, and Tab selects a panel. From the panels above and below
    /// the map, the arrow key towards the map returns to it.
    /// </summary>
    private bool HandleMapKeys(Key key, bool repeated)
    {
        if (WindowInput.Selected is { } selected)
        {
            var leadsToLand = key switch
            {
                Key.Up => selected.FindInParents<PaletteComponent>() != null,
                Key.Down => selected.FindInParents<EditorToolbarComponent>() != null,
                _ => false,
            };
            if (!leadsToLand) return false;
            canvas.FocusMap();
        }
        else if (key == Key.Tab) SelectPanel(isUp: Keyboard.IsDown(Key.Shift));
        else if (key == Key.Enter && !repeated) canvas.Hold();
        else return key is Key.Left or Key.Right or Key.Up or Key.Down or Key.Enter;
        return true;
    }

    private void SelectPanel(bool isUp)
        => WindowInput.Select(selectionPanel.active ? selectionPanel.FindFirst() : isUp ? tryIt : palette.FindFirst());

    /// <summary>Returns from the panels to the map when the player pushes the stick, unless the stick changes the selected value.</summary>
    private void FollowStick()
    {
        var isLed = LastInputDevice.current == InputDevice.Gamepad && Pad.any.left != Vector2.zero && activeState == ActiveState.Active;
        if (isLed && WindowInput.Selected is { usesLeftRight: false }) canvas.FocusMap();
    }
}
