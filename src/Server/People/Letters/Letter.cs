namespace Server.People;

/// <summary>
/// A change that one player's call makes to another player: see <see cref="LetterDelivery.Send"/>. The store contains the letter's public fields
/// and the name of its class.
/// </summary>
public abstract class Letter
{
    /// <summary>
    /// Makes the change, at the beginning of the receiver's next call. If it throws, nothing is changed, and the letter is put aside.
    /// </summary>
    public abstract void Open(CallContext context);
}
