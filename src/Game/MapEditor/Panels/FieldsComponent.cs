using System.Globalization;
using System.Reflection;
using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Values;

namespace VL2.MapEditor.Panels;

/// <summary>
/// A panel for changing the simple fields of an object: switches, numbers and choices. A field is shown only if there is a text for its name, such as
/// "Field|radius".
/// </summary>
internal sealed class FieldsComponent : WindowComponent
{
    private const float NameWidth = 120, SwitchWidth = 130;

    private readonly List<Action<object>> refreshings = [];
    private Type? shown;

    public FieldsComponent() => layout = LineLayout.Column(4);

    /// <summary>Raised with the change that the player wants to make to the object.</summary>
    public event Action<Action<object>>? Changed;

    /// <returns>Whether there are fields to change.</returns>
    public bool Show(object? part)
    {
        if (shown != part?.GetType())
        {
            shown = part?.GetType();
            Build(shown);
        }
        if (part != null) refreshings.ForEach(refresh => refresh(part));
        return refreshings.Count > 0;
    }

    private void Build(Type? type)
    {
        refreshings.Clear();
        foreach (var row in Children.OfType<WindowObject>().ToArray()) RemovePart(row);
        foreach (var field in type?.GetFields(BindingFlags.Public | BindingFlags.Instance) ?? [])
            if (Localization.Has($"Field|{field.Name}")) Add(field);
    }

    private void Add(FieldInfo field)
    {
        if (field.FieldType == typeof(bool)) AddSwitch(this, field, $"Field|{field.Name}", value => (bool)value, (_, isOn) => isOn);
        else if (field.FieldType.IsDefined(typeof(FlagsAttribute))) AddFlags(field);
        else if (field.FieldType.IsEnum) AddChoice(field);
        else if (field.FieldType == typeof(int) || field.FieldType == typeof(float)) AddNumber(field);
    }

    private void AddFlags(FieldInfo field)
    {
        var grid = AddPart(new Group { layout = new GridLayout(SwitchWidth, 4) });
        foreach (var value in Enum.GetValues(field.FieldType).Cast<object>())
        {
            var bit = (int)value;
            if (bit == 0 || !Localization.Has($"Field|{value}")) continue;
            AddSwitch(grid, field, $"Field|{value}", flags => ((int)flags & bit) != 0,
                (flags, isOn) => Enum.ToObject(field.FieldType, isOn ? (int)flags | bit : (int)flags & ~bit));
        }
    }

    private void AddSwitch(WindowObject container, FieldInfo field, LocalizationKey name, Func<object, bool> get, Func<object, bool, object> set)
    {
        var box = container.AddPart(new CheckboxComponent());
        box.SetText(name);
        box.label.role = TextRole.Small;
        box.SetCallback(isOn => Change(field, value => set(value, isOn)));
        refreshings.Add(part => box.SetWithoutNotify(get(field.GetValue(part)!)));
    }

    private void AddChoice(FieldInfo field)
    {
        object[] values = [.. Enum.GetValues(field.FieldType).Cast<object>().Where(value => Localization.Has($"Field|{value}"))];
        var name = AddPart(CreateName(field));
        var choice = AddPart(new VariantsComponent()); // the names of the values need the full width
        choice.SetItems(() => Array.ConvertAll(values, value => Localization.Get($"Field|{value}")));
        choice.SetCallback(index => Change(field, _ => values[index]));
        refreshings.Add(part =>
        {
            var index = Array.IndexOf(values, field.GetValue(part));
            name.active = choice.active = index >= 0; // values without a text for players can't be changed here
            choice.SetWithoutNotify(index);
        });
    }

    /// <summary>
    /// Adds a number with buttons to decrease and increase it. The number is hidden while it is 0, because it then doesn't apply to the object: a
    /// lake, for example, has no width.
    /// </summary>
    private void AddNumber(FieldInfo field)
    {
        var choice = AddNamed(field);
        var smallest = field.FieldType == typeof(int) ? 1 : 0.1f;
        var most = (float?)field.GetCustomAttribute<LimitsAttribute>()?.most ?? float.MaxValue;
        choice.SetCallback(index => Change(field,
            value => Convert.ChangeType(float.Min(most, Step(ToNumber(value), index - 1, smallest)), field.FieldType, CultureInfo.InvariantCulture)));
        refreshings.Add(part =>
        {
            var number = ToNumber(field.GetValue(part)!);
            ((WindowObject)choice.parent!).active = number != 0;
            var text = number.ToString("0.##", CultureInfo.InvariantCulture);
            choice.SetItems(() => [text, text, text]);
            choice.SetWithoutNotify(1);
        });
    }

    /// <summary>Returns the number after one step up or down. The steps are larger for large numbers, and the result is never 0.</summary>
    private static float Step(float number, int way, float smallest)
    {
        var near = number + way * 0.001f; // numbers on a boundary use the smaller step on their way down
        var step = MathF.Max(smallest, near < 2 ? 0.1f : near < 5 ? 0.5f : near < 30 ? 1 : 10);
        return MathF.Max(step, MathF.Round((number + way * step) / step) * step);
    }

    private static float ToNumber(object value) => Convert.ToSingle(value, CultureInfo.InvariantCulture);

    private VariantsComponent AddNamed(FieldInfo field)
    {
        var row = AddPart(new Group { layout = LineLayout.Row(4) });
        row.AddPart(CreateName(field).Width(NameWidth).Align(Align.Center));
        return row.AddPart(new VariantsComponent().Grow());
    }

    private static TextComponent CreateName(FieldInfo field)
    {
        var name = new TextComponent { role = TextRole.Small, maxLines = 2, bestFit = true };
        name.SetText($"Field|{field.Name}");
        return name;
    }

    private void Change(FieldInfo field, Func<object, object> change) => Changed?.Invoke(part => field.SetValue(part, change(field.GetValue(part)!)));
}
