using Server.Store;

namespace Server.People;

/// <summary>A letter can't be opened. The call goes on without it, as if it had never come.</summary>
internal sealed class BadLetterException(StoredLetter letter, Exception fault) : Exception("A letter can't be opened", fault)
{
    public readonly StoredLetter letter = letter;
}
