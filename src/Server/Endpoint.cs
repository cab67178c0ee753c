using VL2.ServerApi;

namespace Server;

/// <summary>How the server answers one kind of call.</summary>
internal abstract class Endpoint(Call call, bool needsPerson)
{
    public readonly Call call = call;
    public readonly bool needsPerson = needsPerson;

    /// <exception cref="Refusal">The text isn't that of such a call.</exception>
    public abstract object? ReadRequest(string text);

    /// <summary>The answer's record.</summary>
    public abstract Task<TypedRecord> Answer(object? request, Given given);

    /// <summary>What its method may ask for.</summary>
    /// <param name="turn">Only for who has signed in.</param>
    public sealed record Given(GameServer server, Visitor visitor, Turn turn = null!);
}

/// <param name="method">It takes null instead of the record if that is the usual value of its parameter.</param>
internal sealed class Endpoint<TRequest, TAnswer>(Call<TRequest, TAnswer> call, bool needsPerson, Delegate method,
    Func<Endpoint.Given, TRequest, Task<TAnswer>> answer) : Endpoint(call, needsPerson)
{
    private bool needsRecord
        => Array.Exists(method.Method.GetParameters(), parameter => parameter.ParameterType == typeof(TRequest) && !parameter.HasDefaultValue);

    public override object? ReadRequest(string text)
    {
        if (JSON.Deserialize(text, typeof(RequestData<TRequest>), out var fault) is not RequestData<TRequest> envelope)
            throw new Refusal(ErrorCode.BAD_REQUEST, fault ?? "The call needs an object with its record in \"data\"");
        if (envelope.data == null && needsRecord)
            throw new Refusal(ErrorCode.BAD_REQUEST, $"The call needs a record {typeof(TRequest).Name} in \"data\"");
        return envelope.data;
    }

    public override async Task<TypedRecord> Answer(object? request, Given given)
        => new(await answer(given, (TRequest)request!), typeof(TAnswer));
}
