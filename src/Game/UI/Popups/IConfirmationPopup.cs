using Stage.Windows.Components;

namespace VL2.UI.Popups;

/// <summary>Something that a question is about, where words aren't enough: a part that stands below them.</summary>
public interface IConfirmationPopup
{
    /// <param name="accept">The button by which people agree. The part can let it say more than its name.</param>
    void SetInfo(ButtonComponent accept);
}
