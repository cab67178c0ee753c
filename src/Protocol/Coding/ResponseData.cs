namespace VL2.ServerApi;

/// <summary>The envelope of every answer: a record, or an error.</summary>
public sealed class ResponseData<T> : ModelTO, IResponse
{
    public int i;
    public T? data;

    public ResponseData() { }

    public ResponseData(T? data) => this.data = data;

    public Error? error { get; set; }

    public OffersTO? offers { get; set; }

    public bool WithError() => error is not null;

    public T? GetData() => data;
}
