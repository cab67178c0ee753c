using KX.Content;
using Stage.Windows;

namespace VL2.Notifications;

/// <summary>A notification with a short text about another player.</summary>
/// <param name="body">The text, below the player's name.</param>
public class NotificationText(NotificationSender sender, LocalizationKey body) : NotificationBase
{
    public NotificationSender sender { get; } = sender;
    public LocalizationKey body { get; } = body;

    public override WindowComponent CreateView(bool isInBattle)
    {
        var view = new NotificationComponent { isInBattle = isInBattle };
        view.SetInfo(this);
        return view;
    }
}
