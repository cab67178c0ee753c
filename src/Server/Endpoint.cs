using System.Collections.Frozen;
using System.Reflection;
using System.Text.Json;
using Server.Endpoints;
using VL2.ServerApi;

namespace Server;

/// <summary>One kind of call that the server answers: a method that has announced itself.</summary>
internal abstract class Endpoint
{
    private static readonly Lazy<FrozenDictionary<string, Lazy<Endpoint>>> all = new(FindAll);

    public bool needsPerson { get; private init; }

    /// <summary>The method changes nobody. What happens to a person all the same, such as a new day, <see cref="People.Person.hasChanged"/> tells.</summary>
    public bool onlyReads { get; private init; }

    public static IEnumerable<string> paths => all.Value.Keys;

    /// <summary>Some callers begin their paths with a slash.</summary>
    public static Endpoint? Find(string path) => all.Value.GetValueOrDefault(path.TrimStart('/'))?.Value;

    /// <exception cref="Refusal">The text isn't that of such a call.</exception>
    public abstract object? ReadRequest(string text);

    /// <param name="given">What the method may ask for.</param>
    public abstract Task<string> Answer(object? request, params object[] given);

    /// <summary>Each is prepared when it's first called, so that the server starts quickly.</summary>
    private static FrozenDictionary<string, Lazy<Endpoint>> FindAll()
        => (from type in typeof(Endpoint).Assembly.GetTypes()
            from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly)
            let path = method.GetCustomAttribute<EndpointAttribute>()?.path.TrimStart('/')
            where path != null
            select (path, endpoint: new Lazy<Endpoint>(() => Create(path, method))))
            .Concat(LaterCalls.all.Select(call => (call.path, endpoint: new Lazy<Endpoint>(call))))
            .ToFrozenDictionary(call => call.path, call => call.endpoint);

    private static Endpoint Create(string path, MethodInfo method)
    {
        var parameters = method.GetParameters().Select(parameter => parameter.ParameterType).ToArray();
        var request = parameters.FirstOrDefault(type => type.IsAssignableTo(typeof(ModelTO))) ?? typeof(ModelTO);
        var answer = method.ReturnType == typeof(void) ? typeof(ModelTO)
            : method.ReturnType.IsAssignableTo(typeof(Task)) ? method.ReturnType.GetGenericArguments()[0] : method.ReturnType;
        var needsRecord = Array.Exists(method.GetParameters(), parameter => parameter.ParameterType == request && !parameter.HasDefaultValue);
        return (Endpoint)Activator.CreateInstance(typeof(Of<,>).MakeGenericType(request, answer), path, method, parameters, needsRecord)!;
    }

    private sealed class Of<TRequest, TAnswer> : Endpoint where TRequest : ModelTO where TAnswer : class, new()
    {
        private readonly MethodInvoker method;
        private readonly Type[] parameters;
        private readonly bool needsRecord;

        public Of(string path, MethodInfo method, Type[] parameters, bool needsRecord)
        {
            (this.method, this.parameters, this.needsRecord) = (MethodInvoker.Create(method), parameters, needsRecord);
            needsPerson = parameters.Contains(typeof(Turn));
            onlyReads = ReadingCalls.Contains(path) || method.GetCustomAttribute<EndpointAttribute>()!.changesNobody;
        }

        public override object? ReadRequest(string text)
        {
            var envelope = JSON.Deserialize<RequestData<TRequest>>(text) ?? throw new Refusal(ErrorCode.BAD_REQUEST, FindFault(text));
            if (envelope.data == null && needsRecord)
                throw new Refusal(ErrorCode.BAD_REQUEST, $"The call needs a record {typeof(TRequest).Name} in \"data\"");
            return envelope.data;
        }

        public override async Task<string> Answer(object? request, params object[] given)
        {
            var arguments = Array.ConvertAll(parameters, type => type == typeof(TRequest) ? request : given.First(type.IsInstanceOfType));
            var answer = method.Invoke(null, arguments.AsSpan());
            return JSON.Serialize(new ResponseData<TAnswer>(answer is Task<TAnswer> task ? await task : (TAnswer?)answer ?? new TAnswer()));
        }

        private static string FindFault(string text)
        {
            try
            {
                using var json = JsonDocument.Parse(text, new JsonDocumentOptions { AllowDuplicateProperties = false });
                return "The call needs an object with its record in \"data\"";
            }
            catch (JsonException error)
            {
                return error.Message;
            }
        }
    }
}
