using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.People;

/// <summary>Buttons for all that the player can do with somebody, at any moment.</summary>
internal sealed class FriendActionsComponent : ListComponent
{
    private const float LeastWidth = 100;

    private readonly DoubleClick clicks = new();
    private UserProfile? person;
    private FriendAction[] actions = [];

    public FriendActionsComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        template = () => new SingleClickButtonComponent(clicks); // “Yes!” becomes “Play”
        this.WhileShown(() => FriendsManager.onChanged += Follow, () => FriendsManager.onChanged -= Follow);
    }

    /// <summary>Whether one of the buttons can be the next thing to press. A page has only one of these, so elsewhere all are quiet.</summary>
    public bool canBeNext { get; set; }

    /// <summary>Whether friendships can also end here.</summary>
    public bool hasFarewell { get; init; }

    /// <summary>
    /// Shows what there is to do with somebody. Before somebody is named there are no buttons, and on a page about the player nobody ever is.
    /// </summary>
    public void SetInfo(UserProfile person)
    {
        this.person = person;
        Refresh();
    }

    /// <summary>Follows what changes at any moment, such as letters from a friend.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        for (var i = 0; i < actions.Length; i++) GetItem<ButtonComponent>(i).SetCount(actions[i].count?.Invoke() ?? 0);
    }

    /// <summary>On a slow line people press again before they see what has come of it, and don't mean the button that takes its place now.</summary>
    private void Follow()
    {
        var before = actions;
        Refresh();
        if (before.Select(action => action.text).SequenceEqual(actions.Select(action => action.text))) return;
        WindowInput.PassOver(placeOnStage);
        if (WindowInput.Selected?.FindUp<FriendActionsComponent>() == this) WindowInput.AwaitRest();
    }

    private void Refresh()
    {
        var known = person == null ? null : FriendsManager.Find(person.serverUserId) ?? person;
        actions = known == null ? [] : FriendAction.FindAll(known);
        if (hasFarewell && known is { isFriend: true } and not BotProfile) actions = [.. actions, FriendAction.EndFriendship(known)];
        active = actions.Length > 0;
        Fill<ButtonComponent>(actions.Length, (button, index) => Show(button, actions[index]));
    }

    private void Show(ButtonComponent button, FriendAction action)
    {
        var isSmall = !action.icon.isEmpty;
        button.kind = action.isNext && canBeNext ? ButtonKind.Next : ButtonKind.Quiet;
        button.SetIcon(action.icon);
        button.SetText(isSmall ? default : action.text);
        button.meaning = isSmall ? action.text : default;
        button.SetCallback(action.press);
        button.Grow(isSmall ? 0 : 1).MinWidth(isSmall ? Theme.buttonHeight : LeastWidth);
    }
}
