namespace VL2.ServerApi;

/// <summary>The envelope of every answer: a record, or an error.</summary>
public sealed class ResponseData<T> : ModelTO, IResponse
{
    /// <summary>Which version of the player the answer tells of: it counts up with each change. 0 if it tells nothing of them.</summary>
    public int i;
    public T? data;

    public ResponseData() { }

    public ResponseData(T? data) => this.data = data;

    public Error? error { get; set; }

    public OffersTO? offers { get; set; }

    /// <summary>Comes with calls that change something, if the game has said which version it knows.</summary>
    public ChangesTO? changes;

    public bool WithError() => error is not null;
}
