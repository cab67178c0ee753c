using System.Globalization;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Whoever looks at a kind of battle for the first time gets some points of the season.</summary>
public static class FirstLooks
{
    internal static OpenCampaignCargoResponseTO Take(Turn turn, string number)
    {
        var mode = Array.Find(turn.economy.modes.all, mode => mode.clientId.ToString(CultureInfo.InvariantCulture) == number)
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "There is no such kind of battle");
        return new() { drops = [turn.GrantOnce(turn.person.modesSeen, mode.clientId, IsOpen(turn, mode), turn.economy.modes.firstLook)] };
    }

    /// <summary>Those that are left, as soon as there is a season to which the points belong.</summary>
    internal static IEnumerable<ProfileResponseTO.PlacementDataTO> Show(Turn turn)
        => from mode in turn.economy.modes.all
           where IsOpen(turn, mode) && !turn.person.modesSeen.Contains(mode.clientId)
           select new ProfileResponseTO.PlacementDataTO
           {
               name = $"{Placements.Mode}{mode.clientId}", countRemaining = 1, cargoes = Cargoes.Of(turn, turn.economy.modes.firstLook),
           };

    private static bool IsOpen(Turn turn, Economy.Modes.Mode mode)
        => turn.person.HasOpened(turn.economy, FeatureId.Season) && turn.person.CanChoose(turn.economy, mode.type);
}
