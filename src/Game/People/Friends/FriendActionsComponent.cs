using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.People;

/// <summary>Buttons for the actions that are currently possible with another player.</summary>
internal sealed class FriendActionsComponent : ListComponent
{
    private const float MinWidth = 100;

    private readonly DoubleClick clicks = new();
    private UserProfile? person;
    private FriendAction[] actions = [];

    public FriendActionsComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        template = () => new SingleClickButtonComponent(clicks); // a double click on “Yes!” must not also press “Play”, which replaces it
        this.WhileShown(() => FriendsManager.onChanged += Follow, () => FriendsManager.onChanged -= Follow);
    }

    /// <summary>Whether the button of the most likely action is highlighted. Only one of these components on a page should do this.</summary>
    public bool highlightsNext { get; set; }

    /// <summary>Whether there is a button to end the friendship.</summary>
    public bool canUnfriend { get; init; }

    /// <summary>Shows the actions for another player. Before the first call, there are no buttons.</summary>
    public void SetInfo(UserProfile person)
    {
        this.person = person;
        Refresh();
    }

    /// <summary>Updates the numbers on the buttons, such as that of unread messages.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        for (var i = 0; i < actions.Length; i++) GetItem<ButtonComponent>(i).SetCount(actions[i].count?.Invoke() ?? 0, BadgeKind.Info);
    }

    /// <summary>
    /// Updates the buttons. If they have changed, presses are ignored for a moment, because the player may have meant the old button.
    /// </summary>
    private void Follow()
    {
        var before = actions;
        Refresh();
        if (before.Select(action => action.text).SequenceEqual(actions.Select(action => action.text))) return;
        WindowInput.IgnoreClicksAt(placeOnStage);
        if (WindowInput.Selected?.FindInParents<FriendActionsComponent>() == this) WindowInput.IgnoreKeysBriefly();
    }

    private void Refresh()
    {
        var known = person == null ? null : FriendsManager.Find(person.serverUserId) ?? person;
        actions = known == null ? [] : FriendAction.FindAll(known);
        if (canUnfriend && known is { isFriend: true } and not BotProfile) actions = [.. actions, FriendAction.EndFriendship(known)];
        active = actions.Length > 0;
        Fill<ButtonComponent>(actions.Length, (button, index) => Show(button, actions[index]));
    }

    private void Show(ButtonComponent button, FriendAction action)
    {
        var isSmall = !action.icon.isEmpty;
        button.kind = action.isNext && highlightsNext ? ButtonKind.Next : ButtonKind.Quiet;
        button.SetIcon(action.icon);
        button.SetText(isSmall ? default : action.text);
        button.meaning = isSmall ? action.text : default;
        button.SetCallback(action.press);
        button.Grow(isSmall ? 0 : 1).MinWidth(isSmall ? Theme.buttonHeight : MinWidth);
    }
}
