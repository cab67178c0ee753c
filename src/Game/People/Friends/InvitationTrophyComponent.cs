using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Trophies;

namespace VL2.People;

/// <summary>A trophy for inviting friends, with the player's progress.</summary>
internal sealed class InvitationTrophyComponent : ButtonComponent
{
    public const float Width = 150;

    private const float PictureSide = 110;

    private readonly TrophyPicture picture = new();

    public InvitationTrophyComponent()
    {
        (kind, layout) = (ButtonKind.Card, LineLayout.Column(Theme.smallGap));
        Insert(0, picture.Size(PictureSide, PictureSide).Align(Align.Center));
    }

    /// <param name="onTaken">Called after an attempt to take the trophy, whether it has succeeded or not.</param>
    public void SetInfo(DeepLinkRewardsResponseTO.Reward reward, int friends, Action onTaken)
    {
        var trophy = DatabaseManager.GetFilteredFirst<ThingInfo>(info => info.clientId == CraftManager.GetGiftId(reward.cargo!));
        var isReady = reward is { isAvailable: true, isCollected: false };
        picture.SetInfo(trophy, isReady || reward.isCollected);
        if (isReady) SetText("Quests|Take");
        else SetText("Company|Progress", Math.Min(friends, reward.requiredCount), reward.requiredCount);
        kind = isReady ? ButtonKind.Quiet : ButtonKind.Card;
        SetColor(isReady ? Theme.good : null);
        SetCallback(isReady ? () => Take(reward.index, onTaken) : () => ThingsScreen.Open(SocialUtils.player, trophy));
    }

    private void Take(int index, Action onTaken) => new Claim<DropItemResponseListTO>(this)
    {
        request = callback => NetworkManager.DeepLinkCollect(index, callback),
        drops = data => data.drops,
    }.Start(_ => onTaken());
}
