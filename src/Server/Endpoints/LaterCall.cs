using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>A call that waits for something that isn't built yet.</summary>
internal abstract class LaterCall(string feature, string path) : Endpoint
{
    public readonly string feature = feature;
    public readonly string path = path;
}

/// <inheritdoc/>
/// <typeparam name="TAnswer">What it answers when it's built.</typeparam>
internal sealed class LaterCall<TAnswer>(string feature, string path, bool isNotice = false) : LaterCall(feature, path)
    where TAnswer : class, new()
{
    public override object? ReadRequest(string text) => null;

    public override Task<string> Answer(object? request, params object[] given)
        => isNotice || ReadingCalls.Contains(path)
            ? Task.FromResult(JSON.Serialize(new ResponseData<TAnswer>(Blank.Of<TAnswer>())))
            : throw new Refusal(ErrorCode.NOT_IMPLEMENTED, $"This waits for something that isn't built yet: {feature}");
}
