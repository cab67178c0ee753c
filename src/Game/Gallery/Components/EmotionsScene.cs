/*
 * Reads the emotions from the database once and shows them twice: in a grid of titled animations
 * and in a panel of small previews. The large ones start to play while the layout is built, the
 * small ones play when pressed.
 */
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.HUD;

namespace VL2.Gallery.Components;

/// <summary>All emotions, as large animations and as small icons.</summary>
internal sealed class EmotionsScene : LayoutWindow
{
    /// <summary>
    /// The gap is added on both sides of 48 units.
    /// </summary>
    private static readonly float iconSize = 48 + 2 * Theme.smallGap;

    [GalleryScene("components/emotions")]
    public static void Open() => WindowSystem.Show<EmotionsScene>();

    protected override void BuildLayout(UiBuilder ui)
    {
        // The array keeps the query from running again for the second panel, and both panels get
        // the same order.
        var emotions = DatabaseManager.GetFiltered<EmotionInfo>().OrderBy(emotion => emotion.clientId).ToArray();
        ui.Page("Gallery|Emotions", ui.Scroll(
            ui.Panel(ui.Grid(170, [.. emotions.Select(emotion => ShowLarge(ui, emotion))])),
            ui.Panel(PanelKind.Wood, ui.Centered([.. emotions.Select(ShowSmall)]))));
    }

    private static WindowObject ShowLarge(UiBuilder ui, EmotionInfo emotion)
    {
        var view = new EmotionView().Size(130, 130).Align(Align.Center).Margin((0, 30, 0, 0));
        // Without sound, since all the large animations start together.
        view.Play(emotion, playSounds: false);
        var title = ui.Text(emotion.title, TextRole.Heading);
        title.textAlign = TextAlign.Center;
        return ui.Column(view, title);
    }

    private static EmotionPreview ShowSmall(EmotionInfo emotion)
    {
        var preview = new EmotionPreview().Size(iconSize, iconSize);
        preview.SetInfo(emotion);
        // Only a press plays the sound, so one emotion is heard at a time unless several are
        // pressed quickly.
        preview.SetCallback(() => preview.Play(emotion, playSounds: true));
        return preview;
    }
}
