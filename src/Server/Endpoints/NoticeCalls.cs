using Server.Notices;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>News for all players.</summary>
public static class NoticeCalls
{
    public static NewsResponseTO Get(Turn turn, NewsGetTO? request = null)
    {
        NoticeGifts.Give(turn, request?.lang);
        return new() { items = turn.server.owner.notices.Read(request?.lang, turn.person.clock.system) };
    }

    public static void OpenPage(Turn turn, NewsPageTO request) => NoticeGifts.GiveForPage(turn, request.id, request.lang);
}
