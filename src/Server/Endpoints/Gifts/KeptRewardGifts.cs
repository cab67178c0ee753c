using System.Globalization;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Gives what was kept for players until a feature opened: see <see cref="KeptRewards"/>.</summary>
public static class KeptRewardGifts
{
    internal static OpenCampaignCargoResponseTO Take(CallContext context, string number)
    {
        var (feature, reward) = context.GetReadyRewards().FirstOrDefault(ready => GetNumber(ready.feature) == number);
        if (reward == null) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Nothing waits there, or not yet");
        context.person.keptRewards.Remove(feature);
        return new() { drops = [context.Grant(reward)] };
    }

    internal static IEnumerable<ProfileResponseTO.PlacementDataTO> Show(CallContext context)
        => from ready in context.GetReadyRewards()
           select new ProfileResponseTO.PlacementDataTO
           {
               name = GiftOccasions.Feature + GetNumber(ready.feature), countRemaining = 1, cargoes = Cargoes.Of(context, ready.reward),
           };

    private static string GetNumber(FeatureId feature) => ((int)feature).ToString(CultureInfo.InvariantCulture);
}
