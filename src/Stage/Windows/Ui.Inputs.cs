using KX.Content;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Windows;

// Parts with which a player sets something.
public sealed partial class Ui
{
    public CheckboxComponent Checkbox(LocalizationKey key = default, Tag tag = Tag.None)
    {
        var checkbox = new CheckboxComponent { tag = tag };
        checkbox.SetText(key);
        return checkbox;
    }

    public SliderComponent Slider(float minimum = 0, float maximum = 1, bool wholeSteps = false, Tag tag = Tag.None)
    {
        var slider = new SliderComponent { tag = tag };
        slider.SetRange(minimum, maximum, wholeSteps);
        return slider;
    }

    public VariantsComponent Variants(Tag tag = Tag.None, params string[] items)
    {
        var variants = new VariantsComponent { tag = tag };
        variants.SetItems(items);
        if (items.Length > 0) variants.Select(0);
        return variants;
    }

    public DropDownComponent DropDown(Tag tag = Tag.None, params string[] items)
    {
        var dropDown = new DropDownComponent { tag = tag };
        dropDown.SetItems(items);
        return dropDown;
    }

    public InputFieldComponent InputField(LocalizationKey placeholder = default, int maxLength = int.MaxValue, Tag tag = Tag.None)
    {
        var field = new InputFieldComponent { maxLength = maxLength, tag = tag };
        field.SetPlaceholder(placeholder);
        return field;
    }

    /// <summary>A line of a settings page: what it is about, and the part that sets it.</summary>
    public Group Setting(LocalizationKey key, WindowObject part) => Setting(Text(key), part);

    public Group Setting(TextComponent label, WindowObject part)
        => Columns(Theme.settingWidth, label, part.Align(Align.Stretch, Align.Center));
}
