using Server.People;
using VL2.Managers.Multiplayer;

namespace Server.Notices;

/// <summary>Gives players the rewards of news. Each reward comes once, in a parcel that shows the title of the news.</summary>
internal static class NoticeRewards
{
    /// <summary>Gives all rewards of news without a link.</summary>
    public static void Give(CallContext context, string? language)
    {
        foreach (var (name, notice, _) in context.server.owner.notices.ReadAll().Where(one => one.notice.link == null))
            Give(context, name, notice, language);
    }

    /// <summary>Gives the reward of news whose page the player has opened.</summary>
    /// <param name="id">The id by which the client knows the news.</param>
    public static void GiveForPage(CallContext context, long id, string? language)
    {
        foreach (var (name, notice, _) in context.server.owner.notices.ReadAll()
            .Where(one => one.notice.link != null && one.notice.GetId(one.name) == id))
            Give(context, name, notice, language);
    }

    private static void Give(CallContext context, string name, Notice notice, string? language)
    {
        if (notice.reward == null || !notice.IsFor(context.person) || !context.person.noticesTaken.Add(name)) return;
        var drop = context.Grant(notice.reward);
        drop.reason = notice.Find(language, name).title;
        context.person.news.drops.Add(drop);
        context.person.hasChanged = true;
        context.server.matches.Send(context.person.id, new(MessageName.UpdateProfile)); // makes the client fetch the profile with the reward
    }
}
