using KX.Content;
using Stage.Windows;

namespace VL2.Notifications;

/// <summary>A notice that says one sentence about somebody.</summary>
/// <param name="body">What they do. Their name stands above it.</param>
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
