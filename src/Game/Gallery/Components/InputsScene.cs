/*
 * Shows sliders, choices, checkboxes and text fields in two columns. Only the slider has an effect
 * on another component: it moves the volume bar. The other inputs keep their values to themselves.
 */
using Stage.Windows;

namespace VL2.Gallery.Components;

/// <summary>Components for input.</summary>
internal sealed class InputsScene : LayoutWindow
{
    [GalleryScene("components/inputs")]
    public static void Open() => WindowSystem.Show<InputsScene>();

    protected override void BuildLayout(UiBuilder ui)
    {
        var volume = ui.Progress();
        var slider = ui.Slider(0, 10, wholeSteps: true);
        slider.SetValue(6);
        // Set directly, because the slider's callback isn't attached yet when the slider gets its
        // value. Both start values must be changed together: 6 of 10 matches 0.6.
        volume.SetValue(0.6f);
        // Dividing by the slider's maximum, 10, brings its value to the scale of the bar.
        slider.SetCallback(value => volume.AnimateTo(value / 10));
        var tips = ui.Checkbox("Gallery|Tips");
        tips.SetValue(true);

        ui.Page("Gallery|Inputs", ui.Columns(480,
            ui.Panel(
                ui.Setting("Gallery|Music", slider),
                ui.Setting("Gallery|Volume", volume),
                ui.Setting("Gallery|Quality", ui.Variants("640x480", "1280x720", "1920x1080")),
                ui.Setting("Gallery|Sorting", ui.DropDown("A – Z", "Z – A", "1 – 9")),
                tips,
                ui.Checkbox("Gallery|Vibration")),
            ui.Panel(
                ui.Text("Gallery|Name", TextRole.Heading),
                ui.InputField("Gallery|NameHint", maxLength: 20),
                ui.InputField("Gallery|LongHint"))));
    }
}
