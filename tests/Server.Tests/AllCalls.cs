using VL2.ServerApi;

namespace Server.Tests;

internal static class AllCalls
{
    public static readonly Call[] list =
        [.. typeof(Calls).GetNestedTypes().SelectMany(subject => subject.GetFields()).Select(call => (Call)call.GetValue(null)!)];
}
