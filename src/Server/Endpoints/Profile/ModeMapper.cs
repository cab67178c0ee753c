using Server.People;
using static VL2.ServerApi.ProfileResponseTO;
using static VL2.ServerApi.ProfileResponseTO.RegimesTO;

namespace Server.Endpoints;

/// <summary>Describes the types of matches to the client.</summary>
internal static class ModeMapper
{
    /// <summary>The client id of custom matches, whose rules the players choose themselves.</summary>
    private const int AmongFriends = 15;

    public static RegimesTO Of(CallContext context)
    {
        var day = context.person.today.number;
        var ofTheDay = context.economy.modes.GetOfTheDay(day);
        return new()
        {
            group2 = Array.ConvertAll(context.economy.modes.all, mode => new BattleModeItemTO
            {
                clientId = mode.clientId,
                isActive = true,
                dailyMode = mode == ofTheDay,
                highlight = mode == ofTheDay,
                seconds = mode == ofTheDay ? Calendar.GetSecondsUntil(day + 1, context.now) : 0,
            }),
            group3 = [],
            group4 = [new() { clientId = AmongFriends, isActive = true }],
        };
    }
}
