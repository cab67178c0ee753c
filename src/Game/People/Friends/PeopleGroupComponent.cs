using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.People;

/// <summary>
/// A group of players on the friends page, such as the friends who are offline, with a title and their number. Hidden if it is empty.
/// </summary>
internal sealed class PeopleGroupComponent : PanelComponent
{
    private readonly LocalizationKey title;
    private readonly TextComponent heading = new() { role = TextRole.Strong };
    private readonly ListComponent people = new()
    {
        template = () => new SmallFriendComponent(), layout = new GridLayout(SmallFriendComponent.Width, Theme.gap),
    };

    public PeopleGroupComponent(LocalizationKey title)
    {
        this.title = title;
        (layout, padding) = (LineLayout.Column(Theme.gap), Theme.gap + 4);
        Add(heading);
        Add(people);
    }

    public void SetInfo(UserProfile[] all)
    {
        active = all.Length > 0;
        heading.SetText(title, all.Length);
        people.Fill<SmallFriendComponent>(all.Length, (part, index) => part.SetInfo(all[index]));
    }
}
