using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.MapEditor.Boards;

/// <summary>One line that says how to use what is in hand. Whoever has done so once reads here also what their land lacks.</summary>
internal sealed class HintComponent : TextComponent
{
    private LocalizationKey how;
    private bool isNew;

    public HintComponent() => (role, textAlign, maxLines, bestFit) = (TextRole.Strong, TextAlign.Center, 1, true);

    public LandFault? fault
    {
        private get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <param name="isNew">Its reader hasn't done this yet.</param>
    public void Tell(LocalizationKey how, bool isNew = false)
    {
        (this.how, this.isNew) = (how, isNew);
        Refresh();
    }

    private void Refresh() => SetText(isNew ? how : fault?.text ?? how);
}
