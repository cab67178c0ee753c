using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;

namespace VL2.User;

/// <summary>
/// A panel with controls for the player's settings. When the player changes a control, its value is written into the given <see cref="Settings"/>,
/// and a callback is invoked.
/// </summary>
public abstract class SettingsComponent : WindowComponent
{
    private const int VolumeSteps = 10;

    /// <summary>The minimum width of a column. Columns that don't fit beside the others are placed below them.</summary>
    private const float ColumnWidth = 330;
    private const float ColumnGap = 48;

    private readonly List<Action> fillings = [];
    private Action? onChange;

    protected delegate ref T FieldReference<T>(Settings settings);

    protected Settings settings { get; private set; } = new();

    /// <param name="showOtherSettings">Whether settings are shown that don't concern matches.</param>
    public virtual void SetInfo(Settings settings, Action onChange, bool showOtherSettings)
    {
        (this.settings, this.onChange) = (settings, onChange);
        Fill();
    }

    /// <summary>Refills the lists, because some items are localised.</summary>
    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        Fill();
    }

    /// <summary>Disables controls that have no effect because of another setting.</summary>
    protected virtual void Lock() { }

    protected static Group Columns(params WindowObject[] columns)
    {
        var group = new Group { layout = new GridLayout(ColumnWidth, ColumnGap, columns.Length) };
        foreach (var column in columns) group.Add(column);
        return group;
    }

    protected CheckboxComponent Switch(LocalizationKey key, FieldReference<bool> fieldReference)
    {
        var checkbox = new CheckboxComponent();
        checkbox.SetText(key);
        checkbox.SetCallback(state => Change(fieldReference, state));
        fillings.Add(() => checkbox.SetWithoutNotify(fieldReference(settings)));
        return checkbox;
    }

    protected SliderComponent Volume(FieldReference<float> fieldReference)
    {
        var slider = new SliderComponent();
        slider.SetRange(0, VolumeSteps, wholeSteps: true);
        slider.SetCallback(_ => Change(fieldReference, slider.normalizedValue));
        fillings.Add(() =>
        {
            slider.SetWithoutNotify(fieldReference(settings) * VolumeSteps);
            fieldReference(settings) = slider.normalizedValue;
        });
        return slider;
    }

    /// <param name="values">The values of the items; null if their indices are the values.</param>
    protected VariantsComponent Choice(Func<string[]> items, FieldReference<int> fieldReference, int[]? values = null)
    {
        var choice = new VariantsComponent();
        choice.SetCallback(_ => Change(fieldReference, Value()));
        fillings.Add(() =>
        {
            choice.SetItems(items);
            choice.SetWithoutNotify(values == null ? fieldReference(settings) : Array.IndexOf(values, fieldReference(settings)));
            fieldReference(settings) = Value();
        });
        return choice;

        int Value() => values == null ? choice.currentIndex : values[choice.currentIndex];
    }

    private void Fill()
    {
        foreach (var fill in fillings) fill();
        Lock();
    }

    private void Change<T>(FieldReference<T> fieldReference, T value)
    {
        fieldReference(settings) = value;
        Lock();
        onChange?.Invoke();
    }
}
