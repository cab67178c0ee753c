namespace Server.People;

/// <summary>
/// What one person does to another, who needn't be there: <see cref="Post.Send"/> takes it along. Its public fields are saved, and the store
/// knows each kind by the name of its class.
/// </summary>
public abstract class Letter
{
    /// <summary>The receiver's next call does this before all else. If it throws, nothing of it has happened, and the letter is put aside.</summary>
    public abstract void Open(Turn turn);
}
