using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Answers a call that waits for something that isn't built yet.</summary>
internal sealed class LaterCall(Call later) : Endpoint(later, needsPerson: false)
{
    public override object? ReadRequest(string text) => null;

    public override Task<TypedRecord> Answer(object? request, Given given)
        => call.onlyReads
            ? Task.FromResult(new TypedRecord(Blank.Of(call.answer), typeof(ModelTO)))
            : throw new Refusal(ErrorCode.NOT_IMPLEMENTED, $"This waits for something that isn't built yet: {call.waitsFor}");
}
