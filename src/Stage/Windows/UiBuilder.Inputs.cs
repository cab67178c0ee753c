using KX.Content;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Windows;

// Checkboxes, input fields and other controls.
public sealed partial class UiBuilder
{
    /// <summary>The most lines for a setting's name. Servers can set longer names, which would push the settings below out of reach.</summary>
    private const int MaxLabelLines = 3;

    public CheckboxComponent Checkbox(LocalizationKey key = default)
    {
        var checkbox = new CheckboxComponent();
        checkbox.SetText(key);
        return checkbox;
    }

    public SliderComponent Slider(float minimum = 0, float maximum = 1, bool wholeSteps = false)
    {
        var slider = new SliderComponent();
        slider.SetRange(minimum, maximum, wholeSteps);
        return slider;
    }

    public VariantsComponent Variants(params string[] items) => Variants(() => items);

    /// <inheritdoc cref="VariantsComponent.SetItems"/>
    public VariantsComponent Variants(Func<string[]> write)
    {
        var variants = new VariantsComponent();
        variants.SetItems(write);
        variants.SetWithoutNotify(0);
        return variants;
    }

    public DropDownComponent DropDown(params string[] items)
    {
        var dropDown = new DropDownComponent();
        dropDown.SetItems(() => items);
        return dropDown;
    }

    public InputFieldComponent InputField(LocalizationKey placeholder = default, int maxLength = int.MaxValue)
    {
        var field = new InputFieldComponent { maxLength = maxLength };
        field.SetPlaceholder(placeholder);
        return field;
    }

    /// <summary>A setting: its name and its control.</summary>
    public Group Setting(LocalizationKey key, WindowObject part) => Setting(Text(key), part);

    public Group Setting(TextComponent label, WindowObject part)
    {
        label.maxLines = MaxLabelLines;
        return Columns(Theme.settingWidth, label, part.Align(Align.Stretch, Align.Center));
    }
}
