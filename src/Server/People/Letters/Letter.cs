namespace Server.People;

/// <summary>
/// A change that one player's call makes to another player, who needn't be online: <see cref="Post.Send"/> delivers it. Its public fields are saved,
/// and the store knows each kind by the name of its class.
/// </summary>
public abstract class Letter
{
    /// <summary>
    /// Makes the change, at the beginning of the receiver's next call. If it throws, nothing is changed, and the letter is put aside.
    /// </summary>
    public abstract void Open(Turn turn);
}
