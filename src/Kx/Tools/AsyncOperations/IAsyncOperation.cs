namespace Tools.AsyncOperations;

public interface IAsyncOperation
{
    bool IsDone { get; }

    /// <summary>Empty when all went well.</summary>
    string Error { get; }
}
