using Stage.Windows.Components;

namespace VL2.UI.Popups;

/// <summary>What a question is about, where words aren't enough: a part that stands below them.</summary>
public interface IConfirmationPopup
{
    /// <param name="accept">The button by which people agree. It can say more than its name.</param>
    void SetInfo(ButtonComponent accept);
}
