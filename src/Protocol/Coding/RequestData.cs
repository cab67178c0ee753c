namespace VL2.ServerApi;

/// <summary>The envelope of every question to a server.</summary>
public sealed class RequestData<T> : ModelTO
{
    public int i = -1;
    public T? data;

    public RequestData() { }

    public RequestData(T? data) => this.data = data;
}
