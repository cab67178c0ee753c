using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>What everybody shall hear.</summary>
public static class NoticeCalls
{
    public static NewsResponseTO Get(Turn turn, NewsGetTO? request = null) => new() { items = turn.server.notices.Read(request?.lang, turn.now) };
}
