namespace VL2.Managers.Multiplayer;

/// <summary>
/// Creates and reads the ids of people who play at the same machine. An id combines the id of the signed-in user with the person's channel. The
/// channel is the person's index at the machine, 0 for the signed-in user.
/// </summary>
public static class LocalGuestId
{
    /// <summary>The maximum number of people at one machine.</summary>
    public const int MaxPeople = 4;

    private const int ChannelShift = 40;

    public static long Of(long person, int channel) => person + ((long)channel << ChannelShift);

    public static long GetPerson(long id) => id < 0 ? id : id & ((1L << ChannelShift) - 1);

    public static int GetChannel(long id) => id < 0 ? 0 : (int)(id >> ChannelShift);
}
