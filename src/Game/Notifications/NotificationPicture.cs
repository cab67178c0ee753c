using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Notifications;

/// <summary>Tells that something has begun or is over. Mostly it can wait until the player has a moment.</summary>
public sealed class NotificationPicture(PictureId picture, LocalizationKey words, params object[] parameters) : NotificationBase
{
    private const float PictureSize = 56, PrizeSize = 40;

    /// <summary>Leads to that of which the notice tells.</summary>
    public Action? more { get; init; }

    /// <summary>The best that can be won there, if there is anything.</summary>
    public PictureId prize { get; init; }

    /// <summary>Whether the player wants to know it at once.</summary>
    public bool isUrgent { get; init; }

    public override bool isTrifle => !isUrgent;

    public override WindowComponent CreateView(bool isInBattle)
    {
        var view = new Group { layout = LineLayout.Row(Theme.smallGap) };
        view.Add(new ImageComponent { picture = picture }.Size(PictureSize, PictureSize).Align(Align.Center));
        view.Add(new TextComponent { role = TextRole.Small, color = Theme.ink }.Grow().Align(Align.Stretch, Align.Center)).SetText(words, parameters);
        if (!prize.isEmpty) view.Add(new ImageComponent { picture = prize }.Size(PrizeSize, PrizeSize).Align(Align.Center));
        return view;
    }

    public override void OnPressed() => more?.Invoke();
}
