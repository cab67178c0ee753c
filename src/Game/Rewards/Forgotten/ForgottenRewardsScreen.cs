using VL2.UI;

namespace VL2.Rewards;

/// <summary>All that the player has earned and not taken yet. One press brings everything.</summary>
public sealed partial class ForgottenRewardsScreen : Container
{
    public override void OnInit()
    {
        base.OnInit();
        var all = ForgottenRewards.FindAll();
        places.Fill<ForgottenPlaceComponent>(all.Length, (place, index) => place.SetInfo(all[index], CollectRewards));
        takeAll.SetCallback(CollectRewards);
    }

    private void CollectRewards() => ChestsManager.UseAllCargoes(places, _ => Hide());
}
