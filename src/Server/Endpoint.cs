using System.Collections;
using Server.People;
using VL2.ServerApi;

namespace Server;

/// <summary>How the server answers one kind of call.</summary>
internal abstract class Endpoint(Call call, bool needsSignIn)
{
    public readonly Call call = call;
    public readonly bool needsSignIn = needsSignIn;

    /// <exception cref="RefusedException">The text isn't a valid request for this call.</exception>
    public abstract object? ReadRequest(string text);

    /// <summary>Handles the call, and returns the record of the answer.</summary>
    public abstract Task<TypedRecord> Answer(object? request, CallArguments arguments);

    /// <summary>The arguments that the method of a call can take.</summary>
    /// <param name="context">Null for calls that don't require the caller to be signed in.</param>
    public sealed record CallArguments(GameServer server, CallOrigin callOrigin, CallContext context = null!);
}

/// <param name="method">Handles the call. If its parameter for the record has a default value, the call can be made without a record.</param>
internal sealed class Endpoint<TRequest, TAnswer>(Call<TRequest, TAnswer> call, bool needsSignIn, Delegate method,
    Func<Endpoint.CallArguments, TRequest, Task<TAnswer>> answer) : Endpoint(call, needsSignIn)
{
    private bool needsRecord
        => Array.Exists(method.Method.GetParameters(), parameter => parameter.ParameterType == typeof(TRequest) && !parameter.HasDefaultValue);

    public override object? ReadRequest(string text)
    {
        if (JSON.Deserialize(text, typeof(RequestData<TRequest>), out var error) is not RequestData<TRequest> envelope)
            throw new RefusedException(ErrorCode.BAD_REQUEST, error ?? "The call needs an object with its record in \"data\"");
        if (envelope.data == null && needsRecord)
            throw new RefusedException(ErrorCode.BAD_REQUEST, $"The call needs a record {typeof(TRequest).Name} in \"data\"");
        return envelope.data;
    }

    public override async Task<TypedRecord> Answer(object? request, CallArguments arguments)
    {
        if (base.call.feature is { } feature) arguments.context.RefuseIfClosed(feature);
        return new(await answer(arguments, (TRequest)request!), typeof(TAnswer));
    }
}

/// <summary>The calls that the server handles. Methods that take a <see cref="CallContext"/> are only for players who have signed in.</summary>
internal sealed class EndpointList : IEnumerable
{
    private readonly Dictionary<string, Endpoint> endpoints = [];

    /// <summary>The endpoint of a path, which can begin with a slash.</summary>
    public Endpoint? Find(string path) => endpoints.GetValueOrDefault(path.TrimStart('/'));

    public void Add(Endpoint endpoint) => endpoints.Add(endpoint.call.path.TrimStart('/'), endpoint);

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<CallContext, TRequest, TAnswer> method)
        => Add(call, true, method, (arguments, request) => Task.FromResult(method(arguments.context, request)));

    /// <summary>Adds an asynchronous method. While it runs, other calls of the same player wait, but those of other players don't.</summary>
    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<CallContext, TRequest, Task<TAnswer>> method)
        => Add(call, true, method, (arguments, request) => method(arguments.context, request));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<CallContext, TAnswer> method)
        => Add(call, true, method, (arguments, _) => Task.FromResult(method(arguments.context)));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<CallContext, Task<TAnswer>> method)
        => Add(call, true, method, (arguments, _) => method(arguments.context));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<CallContext, CallOrigin, TRequest, TAnswer> method)
        => Add(call, true, method, (arguments, request) => Task.FromResult(method(arguments.context, arguments.callOrigin, request)));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<CallContext, CallOrigin, TAnswer> method)
        => Add(call, true, method, (arguments, _) => Task.FromResult(method(arguments.context, arguments.callOrigin)));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<CallContext, CallOrigin, TRequest, Task<TAnswer>> method)
        => Add(call, true, method, (arguments, request) => method(arguments.context, arguments.callOrigin, request));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<CallContext, CallOrigin, Task<TAnswer>> method)
        => Add(call, true, method, (arguments, _) => method(arguments.context, arguments.callOrigin));

    public void Add<TRequest>(Call<TRequest, ModelTO> call, Action<CallContext, TRequest> method)
        => Add(call, true, method, (arguments, request) =>
        {
            method(arguments.context, request);
            return Task.FromResult(new ModelTO());
        });

    public void Add<TRequest>(Call<TRequest, ModelTO> call, Func<CallContext, CallOrigin, TRequest, Task> method)
        => Add(call, true, method, async (arguments, request) =>
        {
            await method(arguments.context, arguments.callOrigin, request);
            return new ModelTO();
        });

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<GameServer, TAnswer> method)
        => Add(call, false, method, (arguments, _) => Task.FromResult(method(arguments.server)));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<GameServer, CallOrigin, TAnswer> method)
        => Add(call, false, method, (arguments, _) => Task.FromResult(method(arguments.server, arguments.callOrigin)));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<GameServer, CallOrigin, TRequest, Task<TAnswer>> method)
        => Add(call, false, method, (arguments, request) => method(arguments.server, arguments.callOrigin, request));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<TAnswer> method)
        => Add(call, false, method, (_, _) => Task.FromResult(method()));

    private void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, bool needsSignIn, Delegate method,
        Func<Endpoint.CallArguments, TRequest, Task<TAnswer>> answer)
        => Add(new Endpoint<TRequest, TAnswer>(call, needsSignIn, method, answer));

    IEnumerator IEnumerable.GetEnumerator() => endpoints.Values.GetEnumerator();
}
