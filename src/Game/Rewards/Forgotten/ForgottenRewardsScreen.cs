using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>All that the player has earned and not opened yet. One press opens everything.</summary>
public sealed partial class ForgottenRewardsScreen : Container
{
    public override void OnInit()
    {
        base.OnInit();
        var cargoes = CraftManager.SumCargo(SocialUtils.player.cargoes);
        Get<ListComponent>()!.Fill<RewardItemComponent>(cargoes.Length, (item, index) => item.SetInfo(cargoes[index], RewardState.Ready, CollectRewards));
        Get<ButtonComponent>(Tag.Tag1)!.SetCallback(CollectRewards);
    }

    private void CollectRewards() => ChestsManager.UseAllCargoes(Get<ListComponent>(), _ => Hide());
}
