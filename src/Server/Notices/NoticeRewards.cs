using Server.People;

namespace Server.Notices;

/// <summary>Gives players the rewards of news. Each reward comes once, in a parcel that shows the title of the news.</summary>
internal static class NoticeRewards
{
    /// <summary>Gives all rewards of news without a link.</summary>
    /// <returns>Whether the player has got a new one.</returns>
    public static bool Give(CallContext context, string? language) => Give(context, language, (_, notice) => notice.link == null);

    /// <summary>Gives the reward of news whose page the player has opened.</summary>
    /// <param name="id">The id by which the client knows the news.</param>
    /// <returns><inheritdoc cref="Give(CallContext, string)" path="/returns"/></returns>
    public static bool GiveForPage(CallContext context, long id, string? language)
        => Give(context, language, (name, notice) => notice.link != null && notice.GetId(name) == id);

    private static bool Give(CallContext context, string? language, Func<string, Notice, bool> isMeant)
    {
        var before = context.person.noticesTaken.Count;
        foreach (var (name, notice, _) in context.server.owner.notices.ReadAll())
            if (notice.reward != null && isMeant(name, notice) && notice.IsFor(context.person) && context.person.noticesTaken.Add(name))
            {
                var drop = context.Grant(notice.reward);
                drop.reason = notice.Find(language, name).title;
                context.person.news.drops.Add(drop);
                context.person.hasChanged = true;
            }
        return context.person.noticesTaken.Count > before;
    }
}
