using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Notifications;

/// <summary>A notification with a picture, for example about the beginning of an event.</summary>
public sealed class NotificationPicture(PictureId picture, LocalizationKey text, params object[] parameters) : NotificationBase
{
    private const float PictureSize = 56, PrizeSize = 40;

    /// <summary>Opens the related page.</summary>
    public Action? more { get; init; }

    /// <summary>The picture of a reward that the player can get; empty for none.</summary>
    public PictureId prize { get; init; }

    /// <summary>Whether the notification has a high priority.</summary>
    public bool isUrgent { get; init; }

    public override bool isLowPriority => !isUrgent;

    public override WindowComponent CreateView(bool isInBattle)
    {
        var view = new Group { layout = LineLayout.Row(Theme.smallGap) };
        view.Add(new ImageComponent { picture = picture }.Size(PictureSize, PictureSize).Align(Align.Center));
        view.Add(new TextComponent { role = TextRole.Small, color = Theme.ink }.Grow().Align(Align.Stretch, Align.Center)).SetText(text, parameters);
        if (!prize.isEmpty) view.Add(new ImageComponent { picture = prize }.Size(PrizeSize, PrizeSize).Align(Align.Center));
        return view;
    }

    public override void OnPressed() => more?.Invoke();
}
