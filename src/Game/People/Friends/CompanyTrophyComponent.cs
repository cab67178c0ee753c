using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Managers;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Trophies;

namespace VL2.People;

/// <summary>A trophy for bringing friends, and how many of them it still takes.</summary>
internal sealed class CompanyTrophyComponent : ButtonComponent
{
    public const float Width = 150;

    private const float PictureSide = 110;

    private readonly ThingPicture picture = new();

    public CompanyTrophyComponent()
    {
        (kind, layout) = (ButtonKind.Card, new LineLayout(true, Theme.smallGap));
        Insert(0, picture.Size(PictureSide, PictureSide).Align(Stage.Windows.Align.Center));
    }

    public void SetInfo(DeepLinkRewardsResponseTO.Reward reward, int friends)
    {
        var trophy = DatabaseManager.GetFilteredFirst<ThingInfo>(info => info.clientId == CraftManager.GetGiftId(reward.cargo!));
        picture.SetInfo(trophy, reward.isCollected);
        SetText("Company|Progress", Math.Min(friends, reward.requiredCount), reward.requiredCount);
        SetCallback(() => ThingsScreen.Open(SocialUtils.player, trophy));
    }
}
