namespace VL2.Managers.Multiplayer;

/// <summary>
/// The numbers of those who play at somebody else's machine. They are made from that person's number and their channel, so that nobody else in the
/// world has them. Whoever has signed in has the channel 0, and so their own number.
/// </summary>
public static class GuestId
{
    /// <summary>The most people who can play at one machine.</summary>
    public const int MostPeople = 4;

    private const int ChannelShift = 40;

    public static long Of(long person, int channel) => person + ((long)channel << ChannelShift);

    public static long GetPerson(long id) => id < 0 ? id : id & ((1L << ChannelShift) - 1);

    public static int GetChannel(long id) => id < 0 ? 0 : (int)(id >> ChannelShift);
}
