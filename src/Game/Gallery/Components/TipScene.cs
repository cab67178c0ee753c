/*
 * Shows three buildings in a row, each of which opens a tooltip when pressed. Building ties a card
 * to Explain, which replaces the previous tip with a new one. The tip closes itself at the next
 * press of the pointer. When the window has been shown, the tower's tip opens without a press.
 */
using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gallery.Components;

/// <summary>Buildings with tooltips, also at the edges of the screen.</summary>
internal sealed class TipScene : LayoutWindow
{
    /// <summary>
    /// Set in BuildLayout, which must have run before OnShowEnd uses it.
    /// </summary>
    private ButtonComponent tower = null!;
    private Tip? tip;

    [GalleryScene("components/tips")]
    public static void Open() => WindowSystem.Show<TipScene>();

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        // Waits for the end of showing, then acts as a press on the tower, so that the scene
        // displays a tip from the start.
        tower.OnClick();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        tower = Building("Tower", TipSide.Down);
        ui.Page("Gallery|Explanations", ui.Row(Building("House", TipSide.Up), ui.Spacer(), tower, ui.Spacer(), Building("Forge", TipSide.Down)));

        // Derives all keys from the name: "Tower" gives the picture "building/valefolk/tower-2",
        // the title "Gallery|Tower" and the text "Gallery|TowerTip".
        ButtonComponent Building(string name, TipSide side)
        {
            var card = ui.Card($"building/valefolk/{name.ToLowerInvariant()}-2", $"Gallery|{name}").Size(220, 220);
            card.SetCallback(() => Explain(card, $"Gallery|{name}Tip", side));
            return card;
        }
    }

    private void Explain(ButtonComponent building, LocalizationKey text, TipSide side)
    {
        tip?.Hide();
        // The text is handed over in the callback, because the tip's own BuildLayout reads it.
        tip = Tips.Show<Tip>(building, side, tip => tip.text = text);
    }

    private sealed class Tip : TipWindow
    {
        public LocalizationKey text { get; set; }

        public override void OnShowBegin()
        {
            base.OnShowBegin();
            // Listens only while the tip is shown. Each subscription needs its removal in
            // OnHideBegin, or later presses would still call Hide on a tip that is gone.
            WindowInput.PointerDown += Close;
        }

        public override void OnHideBegin()
        {
            base.OnHideBegin();
            WindowInput.PointerDown -= Close;
        }

        protected override void BuildLayout(UiBuilder ui) => ui.Root(ui.Panel(ui.Text(text).MaxWidth(320)));

        private void Close(PointerEvent press) => Hide();
    }
}
