/*
 * Describes work that is advanced step by step through the enumerator it returns.
 */
using System.Collections;

public interface ICommandRoutine
{
    IEnumerator Execute();
}
