using Server.People;
using VL2.Managers.Multiplayer;

namespace Server.Notices;

/// <summary>What news bring. Everybody for whom it is gets it once, in a parcel that says why.</summary>
internal static class NoticeGifts
{
    /// <summary>Gives all that comes by itself.</summary>
    public static void Give(Turn turn, string? language)
    {
        foreach (var (name, notice, _) in turn.server.owner.notices.ReadAll().Where(one => one.notice.link == null))
            Give(turn, name, notice, language);
    }

    /// <summary>Gives the person what is for everybody who has opened the page of this news.</summary>
    /// <param name="id">The number by which the game knows the news.</param>
    public static void GiveForPage(Turn turn, long id, string? language)
    {
        foreach (var (name, notice, _) in turn.server.owner.notices.ReadAll()
            .Where(one => one.notice.link != null && one.notice.GetId(one.name) == id))
            Give(turn, name, notice, language);
    }

    private static void Give(Turn turn, string name, Notice notice, string? language)
    {
        if (notice.reward == null || !notice.IsFor(turn.person) || !turn.person.noticesTaken.Add(name)) return;
        var drop = turn.Grant(notice.reward);
        drop.reason = notice.Find(language, name).title;
        turn.person.news.drops.Add(drop);
        turn.person.hasChanged = true;
        turn.server.matches.Tell(turn.person.id, new(MessageName.UpdateProfile)); // whoever only looks at the news hears nothing else
    }
}
