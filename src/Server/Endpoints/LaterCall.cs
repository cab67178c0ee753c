using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Answers a call that waits for something that isn't built yet.</summary>
internal sealed class LaterCall(Call later) : Endpoint(later, needsPerson: false)
{
    public override object? ReadRequest(string text) => null;

    public override Task<string> Answer(object? request, Given given)
        => call.onlyReads
            ? Task.FromResult(JSON.Serialize((ModelTO)Blank.Of(call.answer)))
            : throw new Refusal(ErrorCode.NOT_IMPLEMENTED, $"This waits for something that isn't built yet: {call.waitsFor}");
}
