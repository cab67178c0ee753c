using Server.Notices;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>News for all players.</summary>
public static class NoticeCalls
{
    public static NewsResponseTO Get(CallContext context, NewsGetTO? request = null)
    {
        if (NoticeRewards.Give(context, request?.lang)) ReportReward(context);
        return new() { items = context.server.owner.notices.Read(request?.lang, context.person.clock.system) };
    }

    public static void ReportOpened(CallContext context, NewsOpenedTO request)
    {
        if (NoticeRewards.GiveForPage(context, request.id, request.lang)) ReportReward(context);
    }

    /// <summary>Makes the client fetch the profile with the reward.</summary>
    private static void ReportReward(CallContext context) => context.server.matches.Send(context.person.id, new(MessageName.UpdateProfile));
}
