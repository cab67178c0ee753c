using Server.People;
using static VL2.ServerApi.ProfileResponseTO;
using static VL2.ServerApi.ProfileResponseTO.RegimesTO;

namespace Server.Endpoints;

/// <summary>Describes the types of matches to the client.</summary>
internal static class RegimeRecords
{
    /// <summary>The client id of custom matches, whose rules the players choose themselves.</summary>
    private const int AmongFriends = 15;

    public static RegimesTO Of(Turn turn)
    {
        var day = turn.person.today.number;
        var ofTheDay = turn.economy.modes.GetOfTheDay(day);
        return new()
        {
            group2 = Array.ConvertAll(turn.economy.modes.all, mode => new BattleModeItemTO
            {
                clientId = mode.clientId,
                isActive = true,
                dailyMode = mode == ofTheDay,
                highlight = mode == ofTheDay,
                seconds = mode == ofTheDay ? Calendar.GetSecondsUntil(day + 1, turn.now) : 0,
            }),
            group3 = [],
            group4 = [new() { clientId = AmongFriends, isActive = true }],
        };
    }
}
