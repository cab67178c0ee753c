namespace VL2.ServerApi;

/// <summary>The envelope of every request to a server.</summary>
public sealed class RequestData<T> : ModelTO
{
    public int i = -1;
    public T? data;

    public RequestData() { }

    public RequestData(T? data) => this.data = data;
}

/// <summary>The envelope of every response: a record, or an error.</summary>
public sealed class ResponseData<T> : ModelTO, IResponse
{
    /// <summary>The current version of the player's data, which grows with each change. 0 if the response doesn't contain it.</summary>
    public int i;
    public T? data;

    public ResponseData() { }

    public ResponseData(T? data) => this.data = data;

    public Error? error { get; set; }

    public OffersTO? offers { get; set; }

    /// <summary>What has changed for the player since the version that the client has sent; null if the response contains no changes.</summary>
    public ChangesTO? changes;

    public bool WithError() => error is not null;
}

public interface IResponse
{
    Error? error { get; set; }

    /// <summary>Any response can contain offers.</summary>
    OffersTO? offers { get; }
}

public sealed class Error
{
    public ErrorCode code;

    /// <summary>Selects a text for the player that is more specific than the one for the <see cref="code"/>.</summary>
    public string? key;
    public string? text;

    /// <summary>Additional data that depends on the code, such as the address of a page or a <see cref="MaintenanceData"/>.</summary>
    public string? obj;

    public override string ToString() => $"{code} {key} {text} {obj}";
}

/// <summary>Details of the maintenance of a server, in <see cref="Error.obj"/>.</summary>
public sealed class MaintenanceData
{
    /// <summary>Seconds until the maintenance is done; 0 if that isn't known.</summary>
    public long maintenanceTime;

    /// <summary>A text for the players.</summary>
    public string? maintenanceMessage;
    public string? maintenanceMessageKey;

    /// <summary>The text in each language, with keys such as "en". Older games only know <see cref="maintenanceMessage"/>.</summary>
    public Dictionary<string, string>? messages;
}

/// <summary>A record together with its declared type. It is written like a field of that type.</summary>
public sealed record TypedRecord(object? record, Type type);

/// <summary>A record that is already written as JSON. An envelope contains it unchanged.</summary>
public sealed record SerializedRecord(string text);
