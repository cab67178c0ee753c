namespace VL2.Managers.Multiplayer;

/// <summary>
/// The ids of guests who play at another user's machine: that user's id, combined with the guest's channel (the index among the people at the
/// machine). The signed-in user has channel 0, and thus an unchanged id.
/// </summary>
public static class GuestId
{
    /// <summary>The maximum number of people at one machine.</summary>
    public const int MostPeople = 4;

    private const int ChannelShift = 40;

    public static long Of(long person, int channel) => person + ((long)channel << ChannelShift);

    public static long GetPerson(long id) => id < 0 ? id : id & ((1L << ChannelShift) - 1);

    public static int GetChannel(long id) => id < 0 ? 0 : (int)(id >> ChannelShift);
}
