using Server.People;
using VL2.Managers.Multiplayer;

namespace Server.Notices;

/// <summary>Gives players the rewards of news. Each reward comes once, in a parcel that shows the title of the news.</summary>
internal static class NoticeGifts
{
    /// <summary>Gives all rewards of news without a link.</summary>
    public static void Give(Turn turn, string? language)
    {
        foreach (var (name, notice, _) in turn.server.owner.notices.ReadAll().Where(one => one.notice.link == null))
            Give(turn, name, notice, language);
    }

    /// <summary>Gives the reward of news whose page the player has opened.</summary>
    /// <param name="id">The id by which the client knows the news.</param>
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
        turn.server.matches.Tell(turn.person.id, new(MessageName.UpdateProfile)); // makes the client fetch the profile with the reward
    }
}
