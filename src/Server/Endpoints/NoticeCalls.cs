using Server.Notices;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>News for all players.</summary>
public static class NoticeCalls
{
    public static NewsResponseTO Get(CallContext context, NewsGetTO? request = null)
    {
        NoticeRewards.Give(context, request?.lang);
        return new() { items = context.server.owner.notices.Read(request?.lang, context.person.clock.system) };
    }

    public static void ReportOpened(CallContext context, NewsOpenedTO request) => NoticeRewards.GiveForPage(context, request.id, request.lang);
}
