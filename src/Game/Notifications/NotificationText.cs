using KX.Content;
using Stage.Windows;

namespace VL2.Notifications;

/// <summary>A notification with a short text about another player.</summary>
/// <param name="body">The text, below the player's name.</param>
public class NotificationText(SenderInfo sender, LocalizationKey body) : NotificationBase
{
    public SenderInfo sender { get; } = sender;
    public LocalizationKey body { get; } = body;

    public override WindowComponent CreateView(bool isInBattle)
    {
        var view = new NotificationComponent { isInBattle = isInBattle };
        view.SetInfo(this);
        return view;
    }
}
