namespace VL2.ServerApi;

/// <summary>All calls to the game server, each declared once: game and server only agree on what stands here.</summary>
public static partial class Calls
{
    public static IEnumerable<Call> all
        => typeof(Calls).GetNestedTypes().SelectMany(subject => subject.GetFields()).Select(call => (Call)call.GetValue(null)!);
}
