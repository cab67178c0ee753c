using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.DeveloperConsole;

internal sealed partial class ConsoleScreen
{
    /// <summary>The height of the console. The game stays visible below it.</summary>
    private const float Height = 420;

    private (Command command, CommandButtonComponent button)[] buttons = [];

    /// <summary>Uses a dark background, on which all text colours are readable.</summary>
    protected override void BuildLayout(UiBuilder ui)
    {
        var view = new ConsoleViewComponent(console) { template = () => new ConsoleCellComponent(this) }.Grow();
        var panel = new PanelComponent(PanelKind.Wood) { color = Theme.outline, layout = LineLayout.Column(Theme.smallGap), padding = Theme.gap };
        panel.Add(view);
        buttons = [.. console.table.buttons.Select(command => (command, CreateButton(command)))];
        panel.Add(ui.ScrollAcross([.. buttons.Select(entry => entry.button), .. console.presets.items.Select(CreateButton)]));
        panel.Add(ui.InputField("gc help").Align(Align.Stretch));
        ui.Root(panel.Height(Height).Align(Align.Stretch, Align.Start));
    }

    /// <summary>
    /// Creates a button that runs a command. If the command has parameters, the button only writes the command's name into the input field.
    /// </summary>
    private CommandButtonComponent CreateButton(Command command)
    {
        var line = $"{command.topic.name} {command.name}";
        return new(command.button!, () =>
        {
            if (command.parameterCount == 0) Enter(line);
            else SetInputText($"{line} ");
        });
    }

    private CommandButtonComponent CreateButton(CommandScripts.Item preset) => new(preset.name, () => preset.commands.ForEach(console.Run));
}

/// <summary>A small text button, because there are too many commands for normal buttons.</summary>
internal sealed class CommandButtonComponent : TextComponent
{
    private readonly Action onPress;

    public CommandButtonComponent(string caption, Action onPress)
    {
        (this.onPress, role, color) = (onPress, TextRole.Small, Theme.accent);
        SetValue(caption);
    }

    public override bool takesPointer => true;

    public override bool OnPointerClicked(PointerEvent click)
    {
        onPress();
        return true;
    }
}
