namespace Server.Battles;

/// <summary>
/// Plays all computer players of a match: a client like any other, but without a window and within the server. So no changed client of a
/// person can put them to sleep.
/// </summary>
internal sealed class BotClient
{
    public static void Join(Room room, Member member) => throw new NotImplementedException();
}
