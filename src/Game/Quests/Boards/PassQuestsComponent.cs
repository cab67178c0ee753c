using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Features;
using VL2.Profiles;
using VL2.Seasons;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Quests;

/// <summary>So many more quests of the season could be open. They are locked until the player has its pass, and a press leads there.</summary>
internal sealed class PassQuestsComponent : ButtonComponent
{
    private const float Height = 33, LockSize = 22;

    public PassQuestsComponent()
    {
        (padding, box.minimum) = ((4, 0, 4, 6), new(0, Height));
        SetIcon("icon/lock");
        icon.Size(LockSize, LockSize);
        label.Margin(0).role = TextRole.Badge;
        SetCallback(() =>
        {
            HomeScreen.current?.Open(HomeScreen.Season);
            WindowSystem.Show<SeasonPassScreen>();
        });
    }

    public void UpdateInfo()
    {
        var places = QuestsManager.GetService().placesOfPass;
        active = places > 0 && !SocialUtils.player.season.hasPass && FeaturesManager.IsAvailable(FeatureId.Season);
        SetValue($"+{places}");
    }
}
