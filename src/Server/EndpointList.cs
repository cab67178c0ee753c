using System.Collections;
using VL2.ServerApi;

namespace Server;

/// <summary>
/// What the server answers. Each method takes what it needs: a <see cref="Turn"/> for who has signed in, or else the
/// <see cref="GameServer"/> or the <see cref="Visitor"/>; and the record that the call carries, if there is one.
/// </summary>
internal sealed class EndpointList : IEnumerable
{
    private readonly Dictionary<string, Endpoint> endpoints = [];

    /// <summary>Some callers begin their paths with a slash.</summary>
    public Endpoint? Find(string path) => endpoints.GetValueOrDefault(path.TrimStart('/'));

    public void Add(Endpoint endpoint) => endpoints.Add(endpoint.call.path.TrimStart('/'), endpoint);

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<Turn, TRequest, TAnswer> method)
        => Add(call, true, method, (given, request) => Task.FromResult(method(given.turn, request)));

    /// <summary>It takes its time, and nobody but the person waits for it.</summary>
    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<Turn, TRequest, Task<TAnswer>> method)
        => Add(call, true, method, (given, request) => method(given.turn, request));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<Turn, TAnswer> method)
        => Add(call, true, method, (given, _) => Task.FromResult(method(given.turn)));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<Turn, Task<TAnswer>> method)
        => Add(call, true, method, (given, _) => method(given.turn));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<Turn, Visitor, TRequest, TAnswer> method)
        => Add(call, true, method, (given, request) => Task.FromResult(method(given.turn, given.visitor, request)));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<Turn, Visitor, TAnswer> method)
        => Add(call, true, method, (given, _) => Task.FromResult(method(given.turn, given.visitor)));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<Turn, Visitor, TRequest, Task<TAnswer>> method)
        => Add(call, true, method, (given, request) => method(given.turn, given.visitor, request));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<Turn, Visitor, Task<TAnswer>> method)
        => Add(call, true, method, (given, _) => method(given.turn, given.visitor));

    public void Add<TRequest>(Call<TRequest, ModelTO> call, Action<Turn, TRequest> method)
        => Add(call, true, method, (given, request) =>
        {
            method(given.turn, request);
            return Task.FromResult(new ModelTO());
        });

    public void Add<TRequest>(Call<TRequest, ModelTO> call, Func<Turn, Visitor, TRequest, Task> method)
        => Add(call, true, method, async (given, request) =>
        {
            await method(given.turn, given.visitor, request);
            return new ModelTO();
        });

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<GameServer, TAnswer> method)
        => Add(call, false, method, (given, _) => Task.FromResult(method(given.server)));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<GameServer, Visitor, TAnswer> method)
        => Add(call, false, method, (given, _) => Task.FromResult(method(given.server, given.visitor)));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<GameServer, Visitor, TRequest, Task<TAnswer>> method)
        => Add(call, false, method, (given, request) => method(given.server, given.visitor, request));

    public void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, Func<TAnswer> method)
        => Add(call, false, method, (_, _) => Task.FromResult(method()));

    private void Add<TRequest, TAnswer>(Call<TRequest, TAnswer> call, bool needsPerson, Delegate method,
        Func<Endpoint.Given, TRequest, Task<TAnswer>> answer)
        => Add(new Endpoint<TRequest, TAnswer>(call, needsPerson, method, answer));

    IEnumerator IEnumerable.GetEnumerator() => endpoints.Values.GetEnumerator();
}
